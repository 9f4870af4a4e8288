#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// Stuns the placed tower that carries it for some seconds, and then removes itself.
class Unit_buff_stun final : public engine::Component {
public:
    void Init(float seconds, std::string iconType);
    // The count goes on: a second stun ends that long after the first one began.
    void Set_duration(float seconds, std::string iconType);

    void update() override;

private:
    void Set_stunned(bool isStunned);

    float duration = 0;
    std::string type;
    float timer = 0;
    bool isTimer = false;
};

}  // namespace orvanthal
