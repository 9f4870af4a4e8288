#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "app/state/PerPlayer.h"
#include "app/windows/Window.h"
#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"

namespace orvanthal {

// The one way by which the player gets anything, and the dialog that shows it. What may be had only once
// comes here through a Claim.
class Rewards {
public:
    // Gives all of the list or nothing, and tells which. When it has given, everything is saved and the
    // dialog is open; when it hasn't, the player has been told, unless the list was empty. Records that make
    // no sense are logged and left out. `source` names the cause ("quest", "shop"); the other texts are for
    // the event log, where a record doesn't bring its own.
    static engine::Task<bool> Get(Reward_records _receivedRewards, std::string source,
                                  std::string from_tower_code = "", std::string from_artifact_code = "",
                                  std::string from_grade_id = "", std::string action = "");
    // The same for goods that are paid in the same step; whether the player has enough is for the caller to
    // check. `onGiven` notes what else the purchase changes, and is saved together with the goods.
    static engine::Task<bool> GetPurchased(Reward_records rewards, std::string source, Payment payment,
                                           std::function<void()> onGiven = {});
    // The same for what the wallet alone gives or takes, without the dialog.
    static engine::Task<bool> GetQuietly(Reward_records rewards, std::string source, Payment payment,
                                         std::function<void()> onGiven);
    // Opens the screens of the lobby that the first of its kind opens.
    static void Unlock(const Reward_records& rewards);
    // Items first, then one sum for each resource.
    static Reward_records Trim_rewards(const Reward_records& rewards);
    static engine::Task<> UploadForce_gameData();
    static Reward_records Make_rewards(const std::vector<std::string>& codes);
    // For codes that no build has checked. Empty when only one of them gives nothing: the log names it.
    static Reward_records Make_allOrNothing(const std::vector<std::string>& codes);

    // --- The dialog (Rewards_dialog.cpp) ---
    static void Show(std::string_view from);  // an open dialog gets more cells
    static void Press_close();
    static void Press_moreBoxAd();

    static PerPlayer<std::deque<Reward_record>> que_forUI;  // given, and not shown yet
    static bool isShow() { return window.IsOpen(); }

private:
    friend class Rewards_ui;

    static engine::Task<bool> Give(Reward_records received, Record origin, Payment payment,
                                   std::function<void()> onGiven);
    static void SetUI(bool isAfterBattle);
    static void Hide();

    static inline Window window{"dialog_reward", "DIALOG_REWARDS"};
};

}  // namespace orvanthal
