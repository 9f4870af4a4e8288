#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Destroys its node after some seconds of battle. In templates: <SelfHider duration="0.5"/>
class SelfHider final : public engine::Component {
public:
    void Init(float seconds);

    void update() override;
    void Read(const engine::Attributes& attributes) override;

private:
    float duration = 0;
    float timer = 0;
    bool isTimer = false;
};

}  // namespace orvanthal
