/*
 * Keeps the festival's round in step with the calendar and draws the window with its quest and
 * shop tabs. The stored round is the shared state: it picks the festival's texts, the currency
 * key, the quests and the offers. The round check compares it with today's and begins a new round
 * through a claim that also takes away what an earlier year left of that currency. Claims,
 * purchases and resets end in Refresh, which updates the lobby's mark and redraws the open window.
 */
#include "progress/events/Dialog_routineEvent.h"

#include <chrono>
#include <iterator>
#include <vector>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "player/clock/LeftTimer.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/events/Dialog_routineEvent_reward.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

struct Festival {
    TextId desc;
    TextId currency;
};
// The index is the round less one, so moving an entry changes which festival a round shows: round
// 3 reads index 2, the seaside one.
constexpr Festival festivals[]{{text::frostFestivalDesc, text::snowCrystals},
                               {text::blossomFestivalDesc, text::petals},
                               {text::seasideFestivalDesc, text::seashells},
                               {text::harvestFestivalDesc, text::chestnuts}};

// That of the stored round; nullptr before the player's first.
const Festival* currentFestival() {
    const int round = userData::routineEvent_round_current();
    return round >= 1 && round <= std::ssize(festivals) ? &festivals[round - 1] : nullptr;
}

// Each round has a balance of its own: round 2 uses currency_event_2. As the rounds come back
// every year, a balance can still hold what an earlier year left.
std::string currencyOf(int round) { return "currency_event_" + tool::StrN(round); }

int yearOfToday() {
    const std::chrono::year_month_day today{std::chrono::floor<std::chrono::days>(states::time->getToday())};
    return static_cast<int>(today.year());
}

// Before another round takes its place. It went on when the last day began, whatever the clock says now.
void noteYearOfStoredRound() {
    const std::string* lastDay = userData::data_timeStamps.Find(TimeManager_stamp::daily);
    // Without a daily stamp or a valid stored round there is nothing to note. The year is read
    // from the stamp's first four characters.
    if (!lastDay || !currentFestival()) return;
    userData::Set_routineEvent_year(userData::routineEvent_round_current(),
                                    tool::ToInt(lastDay->substr(0, 4)));
}

}  // namespace

// ---- Rounds

int Dialog_routineEvent::GetLeftDays() {
    const auto left = GetDateNextSeasonStart() - states::time->getToday();
    return static_cast<int>(std::chrono::floor<std::chrono::days>(left).count());
}

engine::Task<bool> Dialog_routineEvent::Check_isNewSeason() {
    const int today = co_await config_time::Get_routineEvent_roundOfToday();
    if (today == userData::routineEvent_round_current()) co_return true;
    // Must come before either branch below stores today's round, since it reads the one that is
    // ending.
    noteYearOfStoredRound();
    // A clock that was ahead has begun another one. Today's goes on, with the currency that it has brought.
    if (!TimeManager_stamp::HasClockGoneBack()) co_return co_await Initialize_routineEvent();
    // Only the number changes here: the purchases counted so far stay, while
    // Initialize_routineEvent clears them.
    userData::Set_routineEvent_round_current(today);
    co_return true;
}

engine::Task<bool> Dialog_routineEvent::Initialize_routineEvent() {
    const int round = co_await config_time::Get_routineEvent_roundOfToday();
    const std::string key = currencyOf(round);
    int ofLastYear = co_await Resource::getValue(key);
    // A wrong clock had left this very festival: it goes on with the currency that it has brought.
    if (userData::routineEvent_year(round) == yearOfToday()) ofLastYear = 0;
    // The price is the whole remaining balance, so paying it leaves zero: 340 left from another
    // year cost 340. If the year noted for this round is the current one, the price is 0 and the
    // 340 stay.
    Claim begin{"routine_event", {}, Payment::Price(key, ofLastYear)};
    begin.isOwed = true;
    begin.mark = [round] {
        userData::Set_routineEvent_round_current(round);
        userData::Clear_rewardedIds_routineEvent();
        return true;
    };
    const bool isBegun = co_await Claim::Run(begin);
    Refresh();
    co_return isBegun;
}

void Dialog_routineEvent::Init_dailyQuest() {
    userData::ClearStates_routineEventDailyMission();
    Refresh();
}

std::string Dialog_routineEvent::currency_key() { return currencyOf(userData::routineEvent_round_current()); }

std::string Dialog_routineEvent::currency_name() {
    const Festival* festival = currentFestival();
    return festival ? json::strUI(festival->currency) : "";
}

std::string Dialog_routineEvent::currency_icon() { return "new/icon/resource/" + currency_key() + "_small"; }

// ---- The window

void Dialog_routineEvent::Show() {
    if (!window.Open(Hide)) return;
    window.Button("layout/btns/btn_getAll").OnPress(Press_getAll);
    for (const std::string name : {"quest", "reward"}) {
        // The name is captured by copy, since the loop's string is gone by the time the button is
        // pressed.
        window.Button("layout/tap/btn_" + name).OnPress([name] { Press_tap(name); });
    }
    if (!currentFestival()) Initialize_routineEvent().Detach();  // stores the round before it first waits
    SetUI();
}

void Dialog_routineEvent::Hide() { window.Close(); }

void Dialog_routineEvent::Refresh() {
    if (states::isIngamePlay) return;  // the lobby asks for its marks when it shows again
    Dialog_routineEvent_quest::Check_new();
    if (window.IsOpen()) SetUI();
}

void Dialog_routineEvent::Press_tap(const std::string& name) {
    selected_tap_name = name;
    SetUI();
}

void Dialog_routineEvent::Press_getAll() {
    // Quests count as finished until the running claim marks them, so a second press would gather
    // the same ids again.
    if (Dialog_routineEvent_quest::isClaiming) return;
    const std::vector<int> ids = Dialog_routineEvent_quest::FinishedIds();
    if (ids.empty()) return Toast::Show(json::strUI(text::nothingToCollect), "negative");
    Dialog_routineEvent_quest::Process_reward(ids).Detach();
}

void Dialog_routineEvent::SetUI() {
    window.Label("layout/top/title/t_title", text::festival);
    for (const std::string name : {"quest", "reward"}) {
        window.Get("layout/scrollview_" + name).SetActive(name == selected_tap_name);
        window.Get("layout/tap/btn_" + name + "/color").SetActive(name == selected_tap_name);
    }
    const bool isShop = selected_tap_name == "reward";
    isShop ? Dialog_routineEvent_reward::SetUI_items() : Dialog_routineEvent_quest::Make_items_quest();
    engine::Node& leftTime = window.Get("layout/desc/t_leftTime");
    // GetOrAdd keeps one timer on the node however often the window is redrawn; Init points it at
    // the tab's own target, the next festival or the next day.
    leftTime.GetOrAdd<LeftTimer>().Init(leftTime.Get<engine::Text>(),
                                        isShop ? "NEXT_ROUTINEEVENT" : "TOMORROW", 0);
    SetUI_desc();
    SetUI_btns();
    SetUI_resource().Detach();
}

void Dialog_routineEvent::SetUI_desc() {
    tool::Set_lineSpacing(window.Text("layout/desc/t"));
    if (const Festival* festival = currentFestival()) window.Label("layout/desc/t", festival->desc);
    window.Image("layout/emblem/icon").SetPicture("new/icon/resource/" + currency_key());
}

void Dialog_routineEvent::SetUI_btns() {
    window.Label("layout/tap/btn_quest/t", text::passQuests);
    window.Label("layout/tap/btn_reward/t", text::festivalRewards);
    window.Get("layout/tap/btn_quest/new").SetActive(!Dialog_routineEvent_quest::FinishedIds().empty());
    window.Label("layout/btns/btn_getAll/t", text::collectAll);
    // The shop has nothing to collect, so the button belongs to the quest tab.
    window.Get("layout/btns/btn_getAll").SetActive(selected_tap_name != "reward");
}

engine::Task<> Dialog_routineEvent::SetUI_resource() {
    window.Image("layout/top/resource/currency_event/icon").SetPicture(currency_icon());
    const int amount = co_await Resource::getValue(currency_key());
    // The window may have closed during the wait.
    if (window.IsOpen()) window.Text("layout/top/resource/currency_event/t").SetText(tool::StrN(amount));
}

}  // namespace orvanthal
