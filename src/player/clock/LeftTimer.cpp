/*
 * Keeps a countdown on a label. Init stores the label, key and cool-down length; update then acts
 * as a throttle in front of Check, which works out the time left afresh from the clock or the
 * stamp. Fixed keys show the time until their moment, and other keys fall through to ShowCooldown,
 * which ends the timer.
 */
#include "player/clock/LeftTimer.h"

#include "app/config_time.h"
#include "app/states.h"
#include "app/tool.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {
namespace {

const char* const couponKey = "timestamp_invalid_coupon_tried";

std::string text(int seconds) { return tool::TimeString(seconds, "SEC"); }

std::string text(DateTime::duration left) {
    return text(static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(left).count()));
}

std::string prefix() { return json::strUI(7002) + ": "; }

}  // namespace

void LeftTimer::Init(engine::Text& label, std::string timeKey, int coolSeconds) {
    t_time = label;
    key = std::move(timeKey);
    cooltime = coolSeconds;
    untilCheck = 0;
}

void LeftTimer::update() {
    untilCheck -= engine::Clock::RealDelta();
    if (untilCheck > 0 || !t_time) return;
    // Set anew rather than added to, so one long frame leads to a single check and not to several
    // in a row.
    untilCheck = 0.2f;
    Check();
}

void LeftTimer::Check() {
    const DateTime now = states::time->getNow();
    const auto show = [&](const std::string& left) { t_time->SetText(prefix() + tool::Set_white(left)); };
    // The fixed words are compared first, so a stamp under one of these names would never reach
    // ShowCooldown. The cool-down length plays no part for them.
    if (key == "TOMORROW") return show(text(time::GetTimeUntilTomorrow(now)));
    if (key == "NEXT_SEASONPASS") return show(text(config_time::Get_seasonpass_leftSec()));
    if (key == "NEXT_CHAINPACKAGE") return show(text(config_time::Get_chainPackage_leftSec()));
    if (key == "NEXT_ROUTINEEVENT") return show(text(config_time::Get_routineEvent_leftSec()));
    if (key == "NEXT_MONTH") return t_time->SetText(prefix() + text(time::GetTimeUntilNextMonth(now)));
    ShowCooldown();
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
