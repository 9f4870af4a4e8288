// The change from one player to another within a run.

#include "app/state/Ingame.h"

#include "account/login/Dialog_input.h"
#include "account/settings/Setting.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/windows/BusyOverlay.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "lobby/map/Lobby_map.h"
#include "platform/crashes/CrashReports.h"
#include "player/persistence/userData_fix.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/post/Postbox.h"
#include "progress/quests/CycleManager.h"
#include "progress/quests/DayOnDevice.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/offers/Dialog_conditionShop.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

// What stands in the lobby already.
void renewScreens() {
    Lobby_account::SetUI();
    Dialog_conditionShop::Check_condition();
    Dialog_routineEvent_quest::Check_new();
    Postbox::Check_new();
}

}  // namespace

// The start, a change of date and a change of player all call this, so it has to bear repeated
// calls: the check of DayOnDevice ends a call that has nothing to renew.
void Ingame::renewDay() {
    if (DayOnDevice::IsPlayers()) return;
    Lobby_map::Charge_infiniteFailReward();
    Lobby_shop_tap::Set_random_unit_goods();
    Dialog_input::Renew_attempts();
    // Noted only after the three renewals, so a failure in one of them leaves the day open for the
    // next call.
    DayOnDevice::Note();
    Lobby_shop_tap::SetUI();
}

// With isPlay off, update() stops counting play time and looking for a new day. NotLoaded also
// makes the title's start button do nothing.
void Ingame::DropPlayer() {
    states::isPlay = false;
    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    userData_transfer::SetNothingLoaded();
}

engine::Task<> Ingame::ChangePlayer() {
    engine::CrashReports::SetUserId(firebase::uid());
    anal::Init();
    Setting::Hide();
    // The title comes up before the reload, and its start button waits there until the new data is
    // in.
    Title::Show_restart();
    co_await userData::Reload();
    userData_transfer::EndAccountLink();
    if (states::gameDataStatus() != GameDataStatus::Loaded) co_return;  // the player has been told
    // Lives until the coroutine ends, so it also spans the repairs and CheckAll.
    const BusyOverlay busy;
    iap::Pre();
    co_await userData_fix::Fix();
    renewDay();
    renewScreens();
    Lobby::Give_owed().Detach();
    co_await CycleManager::CheckAll();
}

}  // namespace orvanthal
