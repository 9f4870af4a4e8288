#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Leads the speed of game time evenly from one value to another and removes itself.
class TimeScaler : public engine::Component {
public:
    void Set(float from, float to, float duration);

    void update() override;

private:
    float from = 1;
    float to = 1;
    float duration = 0;
    float timer = 0;
    bool isTimer = false;
};

}  // namespace orvanthal
