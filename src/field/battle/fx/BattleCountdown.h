#pragma once

#include "platform/scene/Node.h"

namespace orvanthal {

// Does something to its node after some seconds of battle, which code or a template's "duration" gives.
class BattleCountdown : public engine::Component {
public:
    void Init(float seconds);
    virtual void Stop() = 0;  // what happens then; called sooner, it happens at once

    void update() override;
    void Read(const engine::Attributes& attributes) override;

private:
    float duration = 0;
    float timer = 0;
    bool isTimer = false;
};

}  // namespace orvanthal
