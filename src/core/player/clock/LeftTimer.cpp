#include "player/clock/LeftTimer.h"

#include "app/config/config_time.h"
#include "app/state/states.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {
namespace {

const char* const couponKey = "timestamp_invalid_coupon_tried";

std::string inWords(int seconds) { return tool::TimeString(seconds, "SEC"); }

std::string inWords(DateTime::duration left) {
    return inWords(static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(left).count()));
}

std::string prefix() { return json::strUI(text::timeLeft) + separators::Colon(); }

bool isWindowOpen(const std::string& key) {
    const auto isOpen = [](std::string_view code) { return states::openedWindows.Contains(code); };
    if (key == "NEXT_MONTH" || key == "NEXT_SEASONPASS") return isOpen("DIALOG_SEASONPASS");
    if (key == "NEXT_CHAINPACKAGE") return isOpen("DIALOG_CHAINPACKAGE");
    if (key == "NEXT_ROUTINEEVENT") return isOpen("DIALOG_ROUTINEEVENT");
    if (key == "TOMORROW") return isOpen("DIALOG_SEASONPASS") || isOpen("DIALOG_ROUTINEEVENT");
    if (key == "condition_shop_id") return isOpen("DIALOG_SHOP_CONDITION");
    if (key == couponKey) return isOpen("dialog_input");
    return true;
}

}  // namespace

void LeftTimer::Init(engine::Text& label, std::string timeKey, int coolSeconds) {
    t_time = label;
    key = std::move(timeKey);
    cooltime = coolSeconds;
    StartCheck();
}

void LeftTimer::update() {
    untilCheck -= engine::Clock::RealDelta();
    if (untilCheck <= 0 && t_time) StartCheck();
}

void LeftTimer::StartCheck() {
    untilCheck = 0.2f;
    if (!isWindowOpen(key)) {
        if (key == couponKey) Destroy();
        return;
    }
    try {
        Check();
    } catch (const std::exception& error) {
        engine::Log::Error("||||||||||||||||||leftTime. StartCheck. Error: " + std::string(error.what()) +
                           " key : " + key);
    }
}

void LeftTimer::Check() {
    const DateTime now = states::time->getNow();
    const auto show = [&](const std::string& left) { t_time->SetText(prefix() + tool::Set_white(left)); };
    if (key == "TOMORROW") return show(inWords(time::GetTimeUntilTomorrow(now)));
    if (key == "NEXT_SEASONPASS") return show(inWords(config_time::Get_seasonpass_leftSec()));
    if (key == "NEXT_CHAINPACKAGE") return show(inWords(config_time::Get_chainPackage_leftSec()));
    if (key == "NEXT_ROUTINEEVENT") return show(inWords(config_time::Get_routineEvent_leftSec()));
    if (key == "NEXT_MONTH") return t_time->SetText(prefix() + inWords(time::GetTimeUntilNextMonth(now)));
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
