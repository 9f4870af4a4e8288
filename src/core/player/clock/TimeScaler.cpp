#include "player/clock/TimeScaler.h"

#include <algorithm>

#include "platform/time/Clock.h"

namespace orvanthal {

void TimeScaler::Set(float first, float last, float seconds) {
    from = first;
    to = last;
    duration = seconds;
    timer = 0;
    isTimer = true;
    engine::Clock::SetScale(from);
}

void TimeScaler::update() {
    if (!isTimer) return;
    timer += engine::Clock::RealDelta();
    const float progress = duration > 0 ? std::min(timer / duration, 1.0f) : 1.0f;
    engine::Clock::SetScale(progress < 1 ? from + (to - from) * progress : to);
    if (progress < 1) return;
    isTimer = false;
    Destroy();
}

}  // namespace orvanthal
