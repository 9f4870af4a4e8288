#pragma once

#include <string>

#include "dialogs/items/GrowingItemWindow.h"

namespace orvanthal {

// What there is to know and to do about a tower of the player. It shows life towers too, which neither grow
// nor stand in a deck: they can only be chosen.
class Dialog_unitDetail {
public:
    static void Show(int uniqueId);
    static void Hide() { window.Close(); }
    static void SetUI();  // while it is open
    static void Set_equip(int target_slotId) { window.Set_equip(target_slotId); }

private:
    static void SetUI_gone();
    static void SetUI_tower();
    static void SetUI_lifetower();
    static void SetUI_stats();
    static std::string BonusOfLevel();

    static void Press_equip();
    static void Press_infoGradeBonus();
    static void Select_lifetower();

    static const GrowingItemWindow::Kind kind;
    static inline GrowingItemWindow window{"dialog_unitDetail", "DIALOG_UNIT_DETAIL", kind};
    static inline std::string window_type;  // "unit" or "lifetower"
    static inline int selected_towerId = -1;
};

}  // namespace orvanthal
