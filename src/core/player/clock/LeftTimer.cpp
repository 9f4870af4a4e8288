#include "player/clock/LeftTimer.h"

#include "account/login/Dialog_input.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_quest.h"
#include "shop/offers/Dialog_chainPackage.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

const char* const couponKey = "timestamp_invalid_coupon_tried";

std::string inWords(int seconds) { return tool::TimeString(seconds, "SEC"); }

std::string inWords(DateTime::duration left) {
    return inWords(static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(left).count()));
}

std::string prefix() { return json::strUI(text::timeLeft) + ": "; }

bool isWindowOpen(const std::string& key) {
    if (key == "NEXT_MONTH" || key == "NEXT_SEASONPASS") return Dialog_seasonPass::isShow;
    if (key == "NEXT_CHAINPACKAGE") return Dialog_chainPackage::isShow;
    if (key == "NEXT_ROUTINEEVENT") return Dialog_routineEvent::isShow;
    if (key == "TOMORROW") return Dialog_seasonPass_quest::isShow || Dialog_routineEvent::isShow;
    if (key == "condition_shop_id") return Dialog_conditionShop::isShow;
    if (key == couponKey) return Dialog_input::isShow;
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
    if (key == "NEXT_SEASONPASS") return show(inWords(Dialog_seasonPass::GetLeftSecNextSeason()));
    if (key == "NEXT_CHAINPACKAGE") return show(inWords(Dialog_chainPackage::GetLeftSecNextSeason()));
    if (key == "NEXT_ROUTINEEVENT") return show(inWords(Dialog_routineEvent::GetLeftSecNextSeason()));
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
