/*
 * Moves the season pass from round to round, turns experience into levels and works out which
 * rewards wait or can be bought. The methods share the level, the experience and the claimed
 * levels in userData. A new round ends the premium track through a claim, whose mark stores the
 * round and resets all three. WaitingCells feeds the marks that SetUI_badges sets in the lobby and
 * the window.
 */
#include "progress/events/Dialog_seasonPass.h"

#include <chrono>
#include <string>

#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "app/state/states.h"
#include "data/progress/json_pass.h"
#include "lobby/Lobby.h"
#include "platform/animation/Animator.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/persistence/SaveBatch.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

DateTime Dialog_seasonPass::GetDateNextSeasonStart() { return config_time::Get_seasonpass_nextStart(); }

int Dialog_seasonPass::GetLeftDays() {
    const auto left = GetDateNextSeasonStart() - states::time->getToday();
    // Rounded down to whole days: a difference of 2 days and 5 hours counts as 2.
    return static_cast<int>(std::chrono::floor<std::chrono::days>(left).count());
}

engine::Task<bool> Dialog_seasonPass::Check_isNewSeason() {
    const int today = co_await config_time::Get_seasonpass_roundOfToday();
    const int current = userData::seasonpass_round_current();
    if (today > current) co_return co_await Initialize_seasonPass();
    // A clock that was ahead has begun the later one. What the player has gained since belongs to today's.
    if (today < current && TimeManager_stamp::IsClockRight()) userData::Set_seasonpass_round_current(today);
    co_return true;
}

engine::Task<bool> Dialog_seasonPass::Initialize_seasonPass() {
    const int premium = co_await Resource::getValue(premiumKey);
    const int round = co_await config_time::Get_seasonpass_roundOfToday();
    // Whatever premium the wallet holds is the price, so that a pass bought for one round doesn't
    // carry into the next; without one the price is 0.
    Claim end{"season_pass", {}, Payment::Price(premiumKey, premium)};
    end.isOwed = true;
    end.mark = [round] {
        userData::Set_seasonpass_round_current(round);
        Init_level();
        return true;
    };
    co_return co_await Claim::Run(end);
}

void Dialog_seasonPass::Init_dailyQuest() {
    userData::ClearStates_seasonPassDailyMission();
    Refresh();
}

void Dialog_seasonPass::Init_level() {
    const SaveBatch batch;
    userData::Set_seasonPassExp(0);
    userData::Set_season_pass_level_id(0);
    userData::Clear_rewardedIds_seasonPass();
    Refresh();
}

// The test is >= because one large amount of experience can carry the level past the maximum.
bool Dialog_seasonPass::IsComplete() { return level_id() >= configs::SEASONPASS_LEVEL_MAX(); }

void Dialog_seasonPass::Increase_exp(int amount) {
    if (IsComplete()) return;
    const SaveBatch batch;
    // The sum is taken before either value is stored. If a level took 10, then 7 and 25 would make
    // 32: three levels up, and 2 left within the new one.
    const int sum = exp() + amount;
    const int levels = sum / configs::SEASONPASS_EXP_MAX;
    userData::Set_season_pass_level_id(level_id() + levels);
    userData::Set_seasonPassExp(sum % configs::SEASONPASS_EXP_MAX);
    if (levels > 0 && window.IsOpen())
        window.Get("layout/level/exp/progress").Get<engine::Animator>().Play("levelup");
    Refresh();
}

engine::Task<bool> Dialog_seasonPass::HasPremium() { return Resource::IsEnough(premiumKey, 1); }

std::vector<Dialog_seasonPass::Cell> Dialog_seasonPass::CellsForSale(bool hasPremium) {
    std::vector<Cell> cells;
    // The limit itself is included: if it were 3, 4 days left would give nothing and 3 would open
    // the sale.
    if (GetLeftDays() > config_limit::LAST_DAYS_SEASONPASS_BUY_LEVELUP) return cells;
    if (!json_pass::data.Contains(level_id())) return cells;
    // One turn without premium, two with it, so at most two cells come back.
    for (int track = freeTrack; track <= (hasPremium ? premiumTrack : freeTrack); ++track) {
        if (!GetRewardedIds(track).contains(level_id())) cells.push_back({track, level_id()});
    }
    return cells;
}

std::vector<Dialog_seasonPass::Cell> Dialog_seasonPass::WaitingCells(bool hasPremium) {
    std::vector<Cell> cells;
    for (int track = freeTrack; track <= (hasPremium ? premiumTrack : freeTrack); ++track) {
        for (const auto& [level, row] : json_pass::data) {
            // The current level isn't reached yet: at level 3 the rows below 3 can wait, while row
            // 3 is left to CellsForSale.
            if (level < level_id() && !GetRewardedIds(track).contains(level)) cells.push_back({track, level});
        }
    }
    return cells;
}

void Dialog_seasonPass::Check_new() { SetUI_badges().Detach(); }

engine::Task<> Dialog_seasonPass::SetUI_badges() {
    bool hasPremium = false;
    if (level_id() > 0)
        hasPremium = co_await HasPremium();  // before that it isn't worth a call to the server
    const bool doLevelsWait = !WaitingCells(hasPremium).empty();
    const bool doQuestsWait = !Dialog_seasonPass_quest::FinishedIds().empty();
    Lobby::trLobbyLayoutBtns().Get("btn_pass/new").SetActive(doLevelsWait || doQuestsWait);
    // Checked after the wait, as the window may have closed meanwhile; the lobby's mark is set
    // either way.
    if (!window.IsOpen()) co_return;
    window.Get("layout/tap/btn_level/new").SetActive(doLevelsWait);
    window.Get("layout/tap/btn_quest/new").SetActive(doQuestsWait);
}

}  // namespace orvanthal
