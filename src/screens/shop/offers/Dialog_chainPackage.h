#pragma once

#include "app/config/config_time.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A ladder of gifts that are taken in their order, some free and some for diamonds. Each season of twenty
// days puts the player back on its first step.
class Dialog_chainPackage {
public:
    static void Show();
    static void Hide();
    static void Check_new();  // the mark on the lobby's button: a free step waits

    static void Check_isNewSeason() { Initialize_chainPackage().Detach(); }  // by the daily reset

    static bool isShow() { return window.IsOpen(); }

private:
    static engine::Task<> Initialize_chainPackage();  // when today's season isn't the ladder's

    static engine::Node& trContent();
    static void AddRow(int id);
    static void ScrollToCurrentStep();
    static engine::Task<> PassPaidStep();
    static void SetUI();
    static void SetUI_items();
    static void SetUI_item(int id);
    static engine::Task<> SetUI_resource();

    static void Press_close() { Hide(); }
    static engine::Task<> Press_buy(int id);
    static engine::Task<> Process_buy(int id);

    static inline Window window{"dialog_chainPackage", "DIALOG_CHAINPACKAGE"};
    static inline bool isBuying = false;

public:
    // --- Nothing in the game calls these. ---
    static int GetLeftSecNextSeason() { return config_time::Get_chainPackage_leftSec(); }
};

}  // namespace orvanthal
