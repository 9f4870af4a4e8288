#include "player/clock/LeftTimer.h"

#include "app/states.h"
#include "app/tool.h"
#include "data/json.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {
namespace {

engine::OrderedMap<LeftTimer::SecondsLeft> events;

const char* const couponKey = "timestamp_invalid_coupon_tried";

std::string duration(DateTime::duration left) {
    return tool::TimeString(static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(left).count()),
                            "SEC");
}

std::string prefix() { return json::strUI(7002) + ": "; }

}  // namespace

void LeftTimer::SetEvent(const std::string& key, SecondsLeft secondsLeft) {
    events.Set(key, std::move(secondsLeft));
}

void LeftTimer::Init(engine::Text& label, std::string timeKey, int coolSeconds) {
    t_time = label;
    key = std::move(timeKey);
    cooltime = coolSeconds;
    untilCheck = 0;
}

void LeftTimer::update() {
    untilCheck -= engine::Clock::RealDelta();
    if (untilCheck > 0 || !t_time) return;
    untilCheck = 0.2f;
    Check().Detach();
}

engine::Task<> LeftTimer::Check() {
    const DateTime now = states::time->getNow();
    if (key == "TOMORROW") {
        t_time->SetText(prefix() + tool::Set_white(duration(time::GetTimeUntilTomorrow(now))));
    } else if (key == "NEXT_MONTH") {
        t_time->SetText(prefix() + duration(time::GetTimeUntilNextMonth(now)));
    } else if (const SecondsLeft* secondsLeft = events.Find(key)) {
        if (isChecking) co_return;  // a slow answer is asked for once
        const engine::Ref<LeftTimer> self(this);
        isChecking = true;
        std::string text;
        try {
            text = prefix() + tool::Set_white(tool::TimeString(co_await (*secondsLeft)(), "SEC"));
        } catch (...) {
            engine::Log::Error("||||||||||||||||||leftTime. StartCheck. Error: " +
                               engine::Errors::Text(std::current_exception()));
        }
        if (!self) co_return;  // the window was closed meanwhile
        isChecking = false;
        if (t_time && !text.empty()) t_time->SetText(text);
    } else {
        ShowCooldown();
    }
}

void LeftTimer::ShowCooldown() {
    if (!TimeManager_stamp::isFinish(key, cooltime)) {
        t_time->SetText(prefix() + tool::Set_yellow(TimeManager_stamp::strLeftTime(key, cooltime)));
        return;
    }
    if (key == couponKey) {
        t_time->SetText("");
    } else {
        GetNode().SetActive(false);
    }
    Destroy();
}

}  // namespace orvanthal
