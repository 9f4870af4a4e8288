#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// What may be in a box, and how likely. From the inventory it offers to open one.
class Dialog_infoBox {
public:
    static void Show(const std::string& box_key, const std::string& _from);  // "inventory", "shop", "rewards"
    static void Hide() { window.Close(); }
    static void Rattle();   // the box is about to open
    static void Refresh();  // it has: the chance of a new tower depends on those that the player has

    static engine::Node& tr() { return window.Root(); }

private:
    static engine::Task<> SetUI(std::string box_key);
    static void SetUI_title();
    static void SetUI_byKey(const std::string& box_key);  // Dialog_infoBox_families.cpp
    static void FitHeight();
    static void Press_open();
    static void Press_close() { Hide(); }

    static inline Window window{"dialog_infoBox", "DIALOG_INFOBOX"};
    static inline std::string from;
    static inline int selected_item_id = -1;
};

}  // namespace orvanthal
