#pragma once

#include <string_view>

#include "enemies/EnemyBar.h"

namespace orvanthal {

// The bar of hit points over an enemy, with the marks of what ails it. A full bar is not shown.
class Enemy_progress_hp final : public EnemyBar {
public:
    Enemy_progress_hp() : EnemyBar(kind) {}

    void Init(Enemy& owner);
    void SetUI_bar(float newFill);  // a boss's bar in the HUD follows too
    void Show_buffSlow(bool isOn);
    void Show_buffStun(bool isOn, std::string_view type);  // "ice", or any other word for stars
    void Show_cloaking(bool isOn);
    void Show_nearbySeeker(bool isOn);

private:
    struct Marks {
        bool progress = false;
        bool slow = false;
        bool stun = false;
        bool ice = false;
        bool cloaking = false;
        bool nearbySeeker = false;

        bool operator==(const Marks&) const = default;
    };

    void Set(bool& mark, bool isOn);
    void Show_marks() override;

    static const Kind kind;
    Marks marks;
};

}  // namespace orvanthal
