#include "app/state/Ingame.h"

#include <algorithm>

#include "account/login/Dialog_login.h"
#include "account/settings/Setting.h"
#include "app/config/config_system.h"
#include "app/sound/Sound.h"
#include "app/state/Timespeed.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/tool/v_sprite.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "battle/cards/Battle_cardSelect.h"
#include "console/cheat.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "platform/animation/Animator.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_fix.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/post/Postbox.h"
#include "progress/quests/CycleManager.h"
#include "progress/tutorial/Prolog.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/adverts/ads.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

void setSpeed(std::string_view key) { v::trSystem().Get<Timespeed>().Set_speed(key); }

// The back key waits meanwhile: it would open and close windows that no finger can reach.
bool areWindowsCovered() { return Waiting::isWaiting || Tutorial::isProgress || Prolog::isEnding(); }

}  // namespace

void Ingame::awake() {
    engine::Loop::onPaused = [self = engine::Ref<Ingame>(this)](bool isPause) {
        if (self) self->OnPaused(isPause);
    };
    engine::Loop::onFocus = [self = engine::Ref<Ingame>(this)](bool hasFocus) {
        if (self) self->OnFocus(hasFocus).Detach();
    };
}

engine::Task<> Ingame::Pre() {
    Waiting::Show();
    tool::tshow("!INGAME START.");
    anal::Track_start_loadUserData();
    co_await userData::Load_gameDataAll();
    // The player has been told. A guest is still signed in: to an empty store the day's refill would look
    // due.
    if (states::gameDataStatus() != GameDataStatus::Loaded) co_return;
    co_await NextFrame();
    anal::Track_end_loadUserData();
    // The ids in use and the repairs come before anything that shows an item.
    UniqueIds::Pre();
    co_await userData_fix::Fix();
    co_await NextFrame();
    v_sprite::Pre();
    co_await NextFrame();
    if (config_system::isCheat()) {
        v::trSystem().Add<cheat>();
    } else {
        v::trCanvas().Get("cheatHelp").SetActive(false);
    }
    v::trSystem().Add<Timespeed>();
    co_await NextFrame();
    if (auto* animator = v::trIngame().Find<engine::Animator>()) animator->SetEnabled(false);
    Setting::Pre();
    co_await NextFrame();
    Lobby_account::SetUI();
    tool::Timeback(0.5f, true, [] { Lobby::Begin().Detach(); });
    Sound::Pre();
    isTimer = true;
    co_await NextFrame();
    Dialog_conditionShop::Check_condition();
    Dialog_routineEvent_quest::Check_new();
    states::Check_region();
    Waiting::Hide();
    co_await NextFrame();
    co_await WaitRealSeconds(0.5f);
    if (Dialog_login::Consume_shouldShowPrologAfterSignIn()) {
        Title::Hide();
        Prolog::Show();
    }
    Postbox::Check_new();
    co_await CycleManager::CheckAll();
    renewDay();
}

void Ingame::ResetAndRestart() {
    tool::tshow(" Hide screen.");
    tool::tshow(" Show screen");
}

void Ingame::update() {
    if (states::isPlay && isTimer) {
        CountPlayTime();
        CheckForDateChange();
    }
    if (engine::Input::IsBackPressed() && !areWindowsCovered()) Press_back();
}

void Ingame::CountPlayTime() {
    timer += engine::Clock::RealDelta();
    if (timer <= 1) return;
    timer = 0;
    userData::Set_playtime(userData::playtime() + 1);
}

// An advert that runs over midnight still pays for the day on which it began. And once another device has
// taken over the account, the new day's refill is its to make.
void Ingame::CheckForDateChange() {
    if (isCheckingDate || !states::time || ads::isShowingAd || !firebase::isSigned()) return;
    if (userData_transfer::isBlockedByServerResult) return;  // the next start begins the day
    const DateTime today = states::time->getToday();
    if (lastCheckDate == earliestDateTime) lastCheckDate = today;  // the start ran the resets itself
    // A clock that was far ahead is right again: the days that it skipped are still to come.
    const bool isBack = today < lastCheckDate - std::chrono::days(1);
    if (today > lastCheckDate || isBack || CycleManager::IsOwed()) RunResets(today).Detach();
}

// A server in trouble is asked less and less often: at midnight, everybody asks.
engine::Task<> Ingame::RunResets(DateTime today) {
    const OneAtATime check{isCheckingDate};
    constexpr float longestPause = 60;
    secondsToResets = CycleManager::IsOwed() ? std::min(secondsToResets * 2, longestPause) : 1;
    co_await engine::WaitRealSeconds(secondsToResets);
    tool::tshow("[CycleManager] 날짜 변경 감지. " + tool::MakeLocalizedDate(lastCheckDate) + " -> " +
                tool::MakeLocalizedDate(today) + ". 일일 초기화를 실행합니다.");
    co_await CycleManager::CheckAll();
    renewDay();
    // The clock may have been set back meanwhile: then that day is still to come.
    if (!CycleManager::IsOwed()) lastCheckDate = std::min(today, states::time->getToday());
}

void Ingame::OnPaused(bool isPause) {
    if (states::isPlay) states::isPause = isPause;
}

engine::Task<> Ingame::OnFocus(bool hasFocus) {
    if (!firebase::isInitialized || !states::isPlay || !hasFocus) co_return;
    if (!firebase::isSigned()) {
        Dialog_notice::Show_back_single(json::strUI(text::signedOut),
                                        json::strUI(text::gameMustRestart) + "\n[FF4]", states::Quit);
    } else {
        const OneAtATime check{isCheckingSessionValid};
        if (!check) co_return;
        const SignInStatus status = states::signInStatus();
        if (status == SignInStatus::SignedInGoogle || status == SignInStatus::SignedInApple) {
            tool::tshow("Application resumed. Checking for duplicate login.");
            co_await states::Check_session();
        }
    }
    Sound::Mute(ads::isShowingAd);
    states::isPause = false;
}

void Ingame::Press_back() {
    if (states::openedWindows.Count() > 0) {
        states::openedWindows.CloseLast();
    } else if (states::isIngamePlay) {
        Setting::Show();
    } else {
        AskToQuit();
    }
}

void Ingame::AskToQuit() {
    Dialog_notice::Ask(json::strUI(text::quit), json::strUI(text::quitQuestion), states::Quit, "DIALOG_QUIT");
}

void Ingame::Set_slow() { setSpeed("speedslow"); }
void Ingame::Set_1x() { setSpeed("speed1x"); }
void Ingame::Set_2x() { setSpeed("speed2x"); }
void Ingame::Set_3x() { setSpeed("speed3x"); }
void Ingame::Set_pause() { setSpeed("SPEED_PAUSE"); }

void Ingame::Set_restore() {
    // The card draft gives the speed back itself when it closes.
    if (states::isIngamePlay && Battle_cardSelect::isShow()) return;
    setSpeed("speedrestore");
}

}  // namespace orvanthal
