#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

class Enemies;

// Sits on a tomb, from which enemies of the waves rise until it crumbles. The battle lasts as long.
class Enemy_buff_tomb final : public engine::Component {
public:
    void update() override;
    void onDestroy() override;

    static constexpr float duration = 10;
    float timer = duration;

private:
    void Crumble(Enemies& enemies);
    void Show_sinking();  // to a player who would look at an empty field, and wonder

    bool isSinking = false;
};

}  // namespace orvanthal
