#pragma once

#include <string>

#include "app/state/PerPlayer.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Gives the rewards of the chosen kind of map without a battle, for a ticket and the battle's death stones
// each time.
class Dialog_sweep {
public:
    static void Show();
    static void Hide() { window.Close(); }

    static inline PerPlayer<int> selected_count = 1;  // kept from one opening to the next

private:
    static void Press_close() { Hide(); }
    static void Press_count(const std::string& type);  // "min", "down", "up", "max"
    static void Press_sweep();
    static engine::Task<> Process_count(std::string type);
    static engine::Task<> Process_sweep();
    static engine::Task<> ChargeStones();
    static engine::Task<> Calculate_sweepCount();
    static engine::Task<> SetUI();

    static inline Window window{"dialog_sweep", "DIALOG_SWEEP"};
    static inline bool isSweeping = false;

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.IsOpen(); }
};

}  // namespace orvanthal
