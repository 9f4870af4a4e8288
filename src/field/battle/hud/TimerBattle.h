#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// How long the battle has lasted, in game time.
class TimerBattle final : public engine::Component {
public:
    void Begin() { isTimer = true; }
    void Stop() { isTimer = false; }

    void update() override;

    bool isTimer = false;
    float timer = 0;
};

}  // namespace orvanthal
