/*
 * Begins a new month, week and day when the stamps in TimeManager_stamp say that it is due.
 * CheckAll gets the server's time, waits for its turn after the orders, and then runs the three
 * resets one by one; UntilBegun lets others wait for such a check. Each reset does its waiting
 * first and then changes the data and the stamp under one SaveBatch. isOwed keeps in mind that a
 * reset failed or was refused.
 */
#include "progress/quests/CycleManager.h"

#include <array>
#include <exception>

#include "account/login/Dialog_input.h"
#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "app/windows/BusyOverlay.h"
#include "lobby/map/Lobby_map.h"
#include "platform/tasks/Waits.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/post/Postbox.h"
#include "progress/quests/DayOnDevice.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Orders.h"
#include "shop/Lobby_shop.h"
#include "shop/offers/Dialog_adStamp.h"
#include "shop/offers/Dialog_chainPackage.h"
#include "shop/offers/Dialog_packageZandor.h"

namespace orvanthal {
namespace {

using engine::Task;

// What waits for the server comes first: a new round must stand before today's visit is counted in it. False
// when the server refuses something; nothing is lost by then. A round that can't begin for another reason
// doesn't keep the day from beginning.
Task<bool> prepareDay() {
    // Charge_full stands outside the try: its exception ends the daily reset and is caught in
    // CheckAll. One from a round leaves isPrepared true, so the next round still gets its turn,
    // while a false ends the loop.
    bool isPrepared = co_await Resource::Charge_full();
    static constexpr std::array rounds{Dialog_seasonPass::Check_isNewSeason,
                                       Dialog_routineEvent::Check_isNewSeason};
    for (size_t i = 0; i < rounds.size() && isPrepared; ++i) {
        try {
            isPrepared = co_await rounds[i]();
        } catch (...) {
            engine::ReportUnawaited(std::current_exception());
        }
    }
    co_return isPrepared;
}

void resetDailyShop() {
    Lobby_shop::Init_dailyItems();
    userData::Set_leftCount_resetDailyShop(config_limit::RESET_DAILY_SHOP_MAX);
    userData::Set_process_shopItem100ad(0);
    Dialog_chainPackage::Check_isNewSeason();
    Dialog_adStamp::Init_daily();
    Dialog_packageZandor::Init_daily();
}

// What the last run owed comes first: it was earned before the new day.
Task<> waitForOrders() { const auto turn = co_await Orders::turns.Take(); }

}  // namespace

Task<> CycleManager::CheckAll() {
    const OneAtATime check{isChecking};  // a second one may run beside it: each reset sees to itself
    co_await states::time->InsistOnServer();
    co_await waitForOrders();
    // Cleared only now: if a wait above throws, an older debt stands.
    isOwed = false;
    static constexpr std::array resets{Check_monthlyItems, Check_weeklyItems, Check_dailyItems};
    for (const auto reset : resets) {
        try {
            co_await reset();
        } catch (...) {
            engine::ReportUnawaited(std::current_exception());
            isOwed = true;
        }
    }
}

bool CycleManager::IsDayBegun() { return TimeManager_stamp::IsCheckedToday(TimeManager_stamp::daily); }

// Starts a check if none is running, otherwise waits for the running one frame by frame. It ends
// with the check, even if the daily reset was refused, so the day may still not have begun.
Task<> CycleManager::UntilBegun() {
    if (IsDayBegun()) co_return;
    const BusyOverlay overlay;
    if (!isChecking) co_await CheckAll();
    while (isChecking) co_await engine::NextFrame();
}

Task<> CycleManager::Check_monthlyItems() {
    // The stamp is asked across a wait, during which a second call could get here; the flag sends
    // that one away before it resets the month again.
    const OneAtATime run{isChecking_monthlyItems};
    if (!run) co_return;
    const bool isDone = co_await TimeManager_stamp::IsCheckedThisMonth_monthly();
    if (isDone) co_return;
    const SaveBatch batch;
    Dialog_seasonPass::Init_level();
    TimeManager_stamp::CheckThisMonth_monthly().Detach();
}

Task<> CycleManager::Check_weeklyItems() {
    const OneAtATime run{isChecking_weeklyItems};
    if (!run) co_return;
    const bool isDone = co_await TimeManager_stamp::IsCheckedThisWeek_weekly();
    if (isDone) co_return;
    const SaveBatch batch;
    Quest::Init_weeklyQuest();
    TimeManager_stamp::CheckThisWeek_weekly().Detach();
}

Task<> CycleManager::Check_dailyItems() {
    const OneAtATime run{isChecking_dailyItems};
    if (!run) co_return;
    const bool isDone = co_await TimeManager_stamp::IsCheckedToday_daily();
    if (isDone) co_return;

    const bool isPrepared = co_await prepareDay();
    if (!isPrepared) {
        // CheckAll sees no exception here, so the debt has to be noted by hand.
        isOwed = true;
        co_return;
    }
    if (TimeManager_stamp::IsClockRight()) TimeManager_stamp::BringBack();

    const SaveBatch batch;
    Dialog_seasonPass::Init_dailyQuest();
    Dialog_routineEvent::Init_dailyQuest();
    resetDailyShop();
    Lobby_map::Charge_infiniteFailReward();
    TimeManager_stamp::Check(Resource::stoneStamp);
    TimeManager_stamp::CheckToday_daily().Detach();
    // Note reads the daily stamp, so it must follow the line that sets it.
    DayOnDevice::Note();
    Quest::Init_dailyQuest();
    // Counts today's visit in the quests, the pass and the event, so all three have their daily
    // reset above; one that came later could take the visit away again.
    Quest::Check_run();
    Dialog_input::Forget_wrongCodes();
    Postbox::Refresh();
}

}  // namespace orvanthal
