#pragma once

#include <string>

#include "app/state/PerPlayer.h"
#include "items/generators/Reward_record.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

// The screen of boxes and materials, and its mark in the lobby's bar.
class Lobby_inventory {
public:
    static void Show();
    static void Hide();
    static bool isShow() { return tr && tr->IsActive(); }
    static engine::Task<> Check_new();  // the mark shows while the player has a box
    static void OnChangedResource();    // what the player owns has changed
    static void Press_item(const std::string& key);
    // Pale while it has nothing to do; a press then says what is missing.
    static void ShowWork(const std::string& button, bool hasWork);

    // Gives the rewards for the whole price, or neither; a game that ends in between makes up for it at its
    // next start. Whether they were given. For those who hold isBusy, and have seen that the player has
    // enough.
    static engine::Task<bool> Trade(Resource::Amounts price, Reward_records rewards, std::string source);

    static inline engine::Ref<engine::Node> tr;  // once it was shown
    static inline bool isBusy = false;           // one opening or merge at a time

private:
    static void Prepare();
    static void Press_tap(const std::string& key);
    static void Show_tap(const std::string& name);
    static void SetUI();
    static void SetUI_boxTap();
    static void SetUI_materialTap();
    static void Press_openAll();
    static void Press_mergeAll();

    static inline PerPlayer<std::string> selected_tap_name = "box";  // kept while the screen is hidden
};

}  // namespace orvanthal
