#include "player/clock/Timeback.h"

#include <utility>

#include "platform/time/Clock.h"

namespace orvanthal {

void Timeback::Set(float seconds, bool isRealTime, std::function<void()> callback) {
    duration = seconds;
    isRealtime = isRealTime;
    onTimeout = std::move(callback);
    timer = 0;
    isTimer = true;
}

void Timeback::SetLive(float seconds, bool isRealTime, std::function<void()> callback) {
    Set(seconds, isRealTime, std::move(callback));
}

void Timeback::update() {
    if (!isTimer) return;
    timer += isRealtime ? engine::Clock::RealDelta() : engine::Clock::Delta();
    if (timer < duration) return;
    isTimer = false;
    Destroy();
    if (const auto callback = std::exchange(onTimeout, nullptr)) callback();
}

}  // namespace orvanthal
