#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Refill;

// Sells death stones for an advert or for gems, while the player has fewer than their cap.
class Dialog_chargeStoneDeath {
public:
    static constexpr int amount_charge_byGem = 30;
    static constexpr int price_charge_byGem = 300;
    static constexpr int amount_charge_byAd = 10;
    static constexpr int cooltime_ad = 1800;  // seconds between two adverts

    static void Show() { Open().Detach(); }
    static void Hide() { window.Close(); }
    static bool isShow() { return window.IsOpen(); }

    // The type is "ad", "gem", or "TIME" for one stone that costs nothing. The first checks whether the
    // player may; the second pays and gives.
    static engine::Task<> Charge(std::string type);
    static engine::Task<> Charge_deathstone(std::string type);
    static void SetUI_btnAd();

private:
    static engine::Task<> Open();
    static void Press_close() { Hide(); }
    static void Press_ad() { Charge("ad").Detach(); }
    static void Press_gem() { Charge("gem").Detach(); }
    static engine::Task<> SetUI();
    static engine::Task<> SetUI_resource();

    static inline Window window{"dialog_chargeDeathstone", "DIALOG_CHARGESTONEDEATH"};
    static Refill refill;
};

}  // namespace orvanthal
