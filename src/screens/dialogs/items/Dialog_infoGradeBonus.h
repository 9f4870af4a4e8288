#pragma once

#include <string_view>

#include "app/windows/Window.h"

namespace orvanthal {

// What each grade adds to an owned item, with a tick at the grade that it has.
class Dialog_infoGradeBonus {
public:
    // item_type: "unit", "artifact", "part" or "magicstone"
    static void Show(std::string_view item_type, int uniqueId, int grade_id);
    static void Hide() { window.Close(); }

private:
    static void SetUI(std::string_view item_type, int uniqueId, int grade_id);

    static inline Window window{"dialog_infoGradeBonus", "dialog_infoGradeBonus"};
};

}  // namespace orvanthal
