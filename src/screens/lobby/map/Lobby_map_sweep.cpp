/*
 * Shows and starts sweeps on the stage map, which give a cleared stage's result without a battle.
 * SetUI_sweep decides from the map type and the player's progress whether the tickets or a hint
 * appear, then sets the thumbnail's button and leaves the counters to a detached task. A press
 * checks tickets and stones before it opens the sweep dialog, and Process_sweep checks the stones
 * again before it shows the result.
 */
#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "app/tool/Highlighted.h"
#include "app/tool/refusals.h"
#include "app/windows/Toast.h"
#include "lobby/map/Lobby_map.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/results/Dialog_result.h"
#include "progress/results/Dialog_sweep.h"
#include "shop/refills/Dialog_chargeSweep.h"

namespace orvanthal {
namespace {

constexpr int bossSweepLevel = 20;

bool canSweepNormalStages() { return Lobby_map::CountCleared("tiny") >= config_limit::SWEEP_STAGE_TINY; }

std::string sweepHint(bool isBoss) {
    const std::string needed = Highlighted(isBoss ? bossSweepLevel : config_limit::SWEEP_STAGE_TINY);
    return isBoss ? Filled(json::strUI(text::sweepTicketsFromLevel), {{"{player_level}", needed}})
                  : Filled(json::strUI(text::sweepNeedsStages), {{"{stage_number}", needed}});
}

}  // namespace

// The tickets, or in their place what it takes to see them.
void Lobby_map::SetUI_sweep() {
    SetUI_resource();
    const bool isBoss = selected_map_type == "boss";
    // A special map gets neither tickets nor hint; on the others exactly one of the two is active.
    const bool hasTickets =
        !IsSpecial() && (isBoss ? PlayerLevel() >= bossSweepLevel : canSweepNormalStages());
    tr().Get("layout/top/resource/sweep").SetActive(hasTickets);
    tr().Get("layout/desc/t_sweep").SetActive(!hasTickets && !IsSpecial());
    if (IsSpecial()) return;
    // A boss stage needs only its clear here; a normal one also needs enough cleared stages.
    SetShow_btnSweep(selected_map_type, IsSelectedCleared() && (isBoss || hasTickets));
    if (!hasTickets) tr().Get<engine::Text>("layout/desc/t_sweep").SetText(sweepHint(isBoss));
}

void Lobby_map::SetShow_btnSweep(std::string_view map_type, bool isActive) {
    engine::Node& sweep = trThumb(map_type).Get("sweep");
    // Limited is the one status that hides the button of a cleared stage.
    sweep.SetActive(isActive &&
                    IsStageAvailable(map_type, selected_stageId()) != StageContentsStatus::Limited);
    sweep.Get<engine::Text>("btn_sweep/t").SetText(json::strUI(text::sweep));
    sweep.Get<engine::Text>("btn_sweep/cost/t").SetText(tool::StrN(price_sweep()));
}

void Lobby_map::SetUI_resource() { SetUI_counters().Detach(); }

engine::Task<> Lobby_map::SetUI_counters() {
    // The charge comes first, so that the stones read at the end include what time has added.
    co_await Resource::ChargeDeathstone_byTime();
    const std::string tickets = co_await Dialog_chargeSweep::TicketsInWords();
    tr().Get<engine::Text>("layout/top/resource/sweep/t").SetText(tickets);
    co_await SetUI_deathstone();
}

engine::Task<> Lobby_map::SetUI_deathstone() {
    const int stones = co_await Resource::getValue("stone_death");
    tr().Get<engine::Text>("layout/top/resource/deathstone/t").SetText(tool::StrN(stones));
}

engine::Task<> Lobby_map::Press_sweep() {
    const int tickets = co_await Resource::getValue("sweep");
    // Both amounts are only read here, nothing is spent. Tickets come first, so a player short of
    // both hears about the tickets alone.
    if (tickets <= 0) {
        Toast::Show(refusals::NotEnough(text::sweepTickets), "negative");
        co_return;
    }
    const int stones = co_await Resource::getValue("stone_death");
    if (stones < price_sweep()) {
        Toast::Show(refusals::NotEnough(text::deathStones), "negative");
        co_return;
    }
    // The player may have left meanwhile, or turned to a stage that can't be swept.
    if (isShow && IsSelectedCleared()) Dialog_sweep::Show();
}

void Lobby_map::Press_chargeSweep() {
    if (selected_map_type == "boss" || (selected_map_type == "tiny" && canSweepNormalStages()))
        Dialog_chargeSweep::Show();
}

engine::Task<> Lobby_map::Process_sweep() {
    constexpr int countsAsSeconds = 700;
    // Copied before the wait, so that turning the map meanwhile can't change which stage is priced
    // and shown.
    const Stage stage = selected_stage();
    const int stones = co_await Resource::getValue("stone_death");
    // With too few stones it ends without a result or a message.
    if (stones >= price_battle(stage)) co_await Dialog_result::Show(stage, "clear", countsAsSeconds);
}

void Lobby_map::Charge_infiniteFailReward() {
    // Sets the count rather than adding to it: with a limit of 3, a count of 1 becomes 3, not 4.
    userData::Set_countInfiniteFailRewardDaily(configs::INFINITE_FAIL_REWARD_COUNT_LIMIT_DAILY);
    userData::Save_system();
    TimeManager_stamp::Check("LASTTIME_CHANGED_INFINITE_FAIL_REWARD");
}

}  // namespace orvanthal
