#include "player/clock/UI_leftTime.h"

#include <utility>

#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {

void UI_leftTime::Init(engine::Text& label, std::string stampKey, int coolSeconds,
                       std::function<void()> callback) {
    t_leftTime = label;
    key = std::move(stampKey);
    cooltime = coolSeconds;
    onFinish = std::move(callback);
    Check();
}

void UI_leftTime::update() {
    untilCheck -= engine::Clock::RealDelta();
    if (untilCheck <= 0 && t_leftTime) Check();
}

void UI_leftTime::Check() {
    untilCheck = 0.2f;
    if (!TimeManager_stamp::isFinish(key, cooltime)) {
        t_leftTime->SetText(TimeManager_stamp::strLeftTime(key, cooltime));
        return;
    }
    Destroy();
    if (const auto callback = std::exchange(onFinish, nullptr)) callback();
}

}  // namespace orvanthal
