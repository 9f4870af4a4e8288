#pragma once

#include <functional>

#include "platform/scene/Component.h"

namespace orvanthal {

// Calls back once after some seconds and removes itself.
class Timeback : public engine::Component {
public:
    void Set(float duration, bool isRealtime, std::function<void()> onTimeout);
    void SetLive(float duration, bool isRealtime, std::function<void()> onTimeout);

    void update() override;

private:
    float duration = 0;
    bool isRealtime = false;
    std::function<void()> onTimeout;
    bool isTimer = false;
    float timer = 0;
};

}  // namespace orvanthal
