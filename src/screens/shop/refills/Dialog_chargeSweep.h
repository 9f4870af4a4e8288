#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Refill;

// Sells one sweep ticket at a time, for an advert or for gems, while the player has fewer than five: the
// 30-day package raises what a day brings, but not that limit.
class Dialog_chargeSweep {
public:
    static void Show();
    static void Hide() { window.Close(); }

    // The type is "ad" or "gem". The first checks whether the player may; the second pays and gives.
    static engine::Task<> Charge(std::string type);
    static engine::Task<> Charge_sweep(std::string type);
    static void SetUI_btns();
    static engine::Task<std::string> TicketsInWords();  // "Sweep: 3/5", of as many as a day brings

private:
    static void Press_close() { Hide(); }
    static void Press_ad() { Charge("ad").Detach(); }
    static void Press_gem() { Charge("gem").Detach(); }
    static void SetUI();
    static engine::Task<> SetUI_resource();

    static inline Window window{"dialog_chargeSweep", "DIALOG_CHARGE_SWEEP"};
    static Refill refill;
};

}  // namespace orvanthal
