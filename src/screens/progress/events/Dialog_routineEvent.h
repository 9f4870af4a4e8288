#pragma once

#include <string>

#include "app/config/config_time.h"
#include "app/state/PerPlayer.h"
#include "app/tool/DateTime.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The festival, one for each quarter of the year. Its daily quests pay a currency of its own, which buys the
// offers of its shop.
class Dialog_routineEvent {
public:
    // --- Rounds ---
    // Parts of the daily reset: the quests begin anew, and with a new round the currency and the shop. False
    // when the server has refused the new round.
    static void Init_dailyQuest();
    static engine::Task<bool> Check_isNewSeason();

    // Of the stored round.
    static std::string currency_key();
    static std::string currency_name();
    static std::string currency_icon();

    // --- The window ---
    static void Show();
    static void Hide();
    static void Refresh();  // the mark in the lobby, and the window if it is open

    static inline Window window{"dialog_routineEvent", "DIALOG_ROUTINEEVENT"};

private:
    static engine::Task<bool> Initialize_routineEvent();

    static void Press_tap(const std::string& name);
    static void Press_getAll();
    static void SetUI();
    static void SetUI_desc();
    static void SetUI_btns();
    static engine::Task<> SetUI_resource();

    // Or "quest"; also for the next opening.
    static inline PerPlayer<std::string> selected_tap_name = "reward";

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.IsOpen(); }
    static DateTime GetDateNextSeasonStart() { return config_time::Get_routineEvent_nextStart(); }
    static int GetLeftDays();
    static int GetLeftSecNextSeason() { return config_time::Get_routineEvent_leftSec(); }
};

}  // namespace orvanthal
