#pragma once

#include <optional>
#include <string>

#include "app/state/PerPlayer.h"
#include "app/windows/Window.h"
#include "platform/tasks/Task.h"
#include "progress/post/Post_consumable_item_info.h"

namespace orvanthal {

// The post box: a daily and a weekly gift, the studio's mail, and the history of what was taken.
class Postbox {
public:
    static void Show();
    static void Hide();
    static bool isShow() { return window.IsOpen(); }
    static void Check_new();  // the mark on the lobby's button shows while the daily gift waits
    static void Refresh();    // the mark, and the window if it is open

    // A row was pressed. Get_reward follows at once, or when the advert "AD_POSTBOX" has been watched.
    static void Consume(Post_consumable_item_info item);
    static engine::Task<> Get_reward();

private:
    static void Press_tap(const std::string& tap_name);
    static void Press_close();
    static engine::Task<> SetUI();
    static void SetUI_tap();
    static engine::Task<> SetUI_items();
    static void SetUI_empty(bool isComplete);
    static engine::Task<bool> IsThere(std::string key);

    // --- The history tab (Postbox_history.cpp) ---
    static void SetUI_history(engine::Node& list);

    static inline Window window{"dialog_post", "DIALOG_POST"};
    static inline PerPlayer<std::string> selected_tap_name = "post";  // kept from one opening to the next
    static inline std::optional<Post_consumable_item_info> target;    // from Consume until Get_reward
    static inline bool isClaiming = false;
    static inline int listings = 0;  // only the latest one may add the server's answer
};

}  // namespace orvanthal
