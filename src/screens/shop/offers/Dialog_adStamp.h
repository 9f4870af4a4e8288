#pragma once

#include "app/state/PerPlayer.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The stamp card: the first few adverts of each day earn a stamp each, and a full card pays gems and begins
// anew.
class Dialog_adStamp {
public:
    static void Increase_watchedAd_today();  // an advert has paid
    static void Init_daily();
    static void Check_new();  // on the lobby's button: a stamp of today that wasn't seen yet

    static void Show();  // never in a battle
    static void Hide();
    static bool isShow() { return window.IsOpen(); }

private:
    static void SetUI();
    static void SetUI_item(int id);
    static void Press_close() { Hide(); }
    static void Press_getReward() { Get_rewards().Detach(); }
    static engine::Task<> Get_rewards();

    static inline Window window{"dialog_adStamp", "DIALOG_ADSTAMP"};
    static inline PerPlayer<bool> hasNewStamp = false;
    static inline bool isClaiming = false;
};

}  // namespace orvanthal
