#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Switches its node off after some seconds of battle. In templates: <SelfDeactiver duration="0.5"/>
class SelfDeactiver final : public engine::Component {
public:
    void Init(float seconds);
    void Stop();  // at once

    void update() override;
    void Read(const engine::Attributes& attributes) override;

private:
    float duration = 0;
    float timer = 0;
    bool isTimer = false;
};

}  // namespace orvanthal
