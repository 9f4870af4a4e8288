#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Gives a damage number back to its pool after some seconds of game time.
class SelfPoolKeeper final : public engine::Component {
public:
    void Init(std::string_view type, float duration);
    bool Hides(engine::Vec2 place) const;  // a number that would begin there
    bool IsPlain() const { return type == "tDamage_general"; }
    void End() { left = 0; }

    void update() override;
    void onEnable() override { running.push_back(this); }
    void onDisable() override { std::erase(running, this); }

    static inline std::vector<SelfPoolKeeper*> running;  // those of all numbers that show

private:
    std::string type;
    float left = 0;
    float age = 0;
    engine::Vec2 start;
};

}  // namespace orvanthal
