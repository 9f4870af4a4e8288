#pragma once

#include <set>
#include <vector>

#include "app/config/config_time.h"
#include "app/tool/DateTime.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"
#include "player/store/userData.h"
#include "progress/events/Dialog_seasonPass_quest.h"
#include "progress/quests/QuestHooks.h"

namespace orvanthal {

// The season pass, in rounds of 20 days. Its daily quests give experience, every ten of that a level, and
// every level a reward on the free track and one on the premium track, which is bought for one round.
class Dialog_seasonPass : public QuestHooks<Dialog_seasonPass_quest> {
public:
    static constexpr int freeTrack = 0;
    static constexpr int premiumTrack = 1;
    static constexpr const char* premiumKey = "SEASONPASS_1";  // in the wallet

    // --- Rounds and levels ---
    static DateTime GetDateNextSeasonStart();
    static int GetLeftDays();  // 1 on the last day
    // Parts of the daily reset: the quests begin anew, and with a new round all the rest. False when the
    // server has refused the new round.
    static void Init_dailyQuest();
    static engine::Task<bool> Check_isNewSeason();
    static void Init_level();  // with each round, and with each month as well

    static int level_id() { return userData::season_pass_level_id(); }  // the levels below it are reached
    static int exp() { return userData::Get_seasonPassExp(); }          // within the level
    static bool IsComplete();  // every level is reached: experience gives nothing any more
    static void Increase_exp(int amount);
    static std::set<int>& GetRewardedIds(int track) { return userData::Get_rewardedIds_seasonPass(track); }
    static engine::Task<bool> HasPremium();

    struct Cell {
        int track;
        int level;
    };
    // What the current level gives to who buys it. None but in the last days of a round.
    static std::vector<Cell> CellsForSale(bool hasPremium);
    static std::vector<Cell> WaitingCells(bool hasPremium);  // reached, and not claimed yet
    static void Check_new();                                 // the mark on the lobby's button

    // --- Claims and purchases (Dialog_seasonPass_claims.cpp) ---
    static void Press_get(int track, int level);
    static engine::Task<> Press_buy(int level);  // the current one, for gems
    static engine::Task<> Press_unlock(int track);

    // --- The window (Dialog_seasonPass_window.cpp) ---
    static void Show();
    static void Hide();
    static void Refresh();  // the mark in the lobby, and the window if it is open

    static inline Window window{"dialog_seasonPass", "DIALOG_SEASONPASS"};

private:
    static engine::Task<bool> Initialize_seasonPass();
    static engine::Task<> SetUI_badges();

    static engine::Task<> Press_getAll_pass();
    static void Press_getAll_quest();
    static engine::Task<> Process_get(std::vector<Cell> cells);
    static engine::Task<> Unlock_seasonPass();

    static void Press_getAll();
    static engine::Task<> SetUI_resource();

    static inline bool isClaiming = false;
    static inline bool isBuying = false;

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.IsOpen(); }
    static int GetLeftSecNextSeason() { return config_time::Get_seasonpass_leftSec(); }
};

}  // namespace orvanthal
