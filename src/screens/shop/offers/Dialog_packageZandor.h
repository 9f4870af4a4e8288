#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Turns.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

// The 30-day package: bought for money, it brings diamonds at once and a present on each of its days. A
// purchase during a run lengthens it. The wallet's "package_2" counts the packages of the run; the stamp of
// that name is its first day.
class Dialog_packageZandor {
public:
    static void Show();
    static void Hide();
    static bool isShow() { return window.IsOpen(); }
    static void Check_new() { SetUI_badge().Detach(); }  // on the lobby's button: today's present waits
    static void Init_daily();
    static void SetUI_offer();  // once more when the store tells the price; nothing while it is closed

    // Adds a package to what a purchase brings, and gives it all. False leaves the purchase open at the
    // store.
    static engine::Task<bool> Set_add_package(Claim purchase);

    // 1 on the day of the purchase. Without a stamp: 0 with packages, else -1.
    static engine::Task<int> Get_day_current();
    static engine::Task<bool> IsRewarded_today();

private:
    static engine::Task<> Check_finish();  // ends a run that is over
    static engine::Task<> Set_end_package(int packages);
    static engine::Task<> Claim_today();

    static engine::Task<> Refresh();
    static engine::Task<> SetUI();
    static void SetUI_progress(int day, int lastDay);
    static engine::Task<> SetUI_badge();

    static void Press_close() { Hide(); }
    static void Press_buy();
    static engine::Task<> Press_get();

    static inline Window window{"dialog_packageZandor", "DIALOG_PACKAGE_ZANDOR"};
    // Between its stamp and its package a new run looks like one that is over: whatever changes a run waits
    // its turn.
    static inline Turns turns;
    static inline bool isClaiming = false;
};

}  // namespace orvanthal
