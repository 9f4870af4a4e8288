#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// What kind of thing an item is, for a player who has just won it.
class Dialog_infoItem {
public:
    // `key`: "unit", "lifetower", "part", "artifact" or "magicstone", with the row in that table. A grade
    // below 0 shows no frame.
    static void Show(const std::string& key, int item_id, int grade_id);
    static void Hide() { window.Close(); }

private:
    static void SetUI(const std::string& item_key, int item_id, int grade_id);
    static void Press_close() { Hide(); }

    static inline Window window{"dialog_materialInfo", "dialog_materialInfo"};
};

}  // namespace orvanthal
