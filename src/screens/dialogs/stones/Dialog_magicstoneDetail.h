#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// One magic stone of the player: what it does, and the way into its element's slot and out of it. A second
// view shows the five stones of that slot, to compare.
class Dialog_magicstoneDetail {
public:
    static void Show(int uniqueId);  // nothing opens for a stone that isn't owned
    static void Hide() { window.Close(); }

    static void Press_equip();
    static void Press_unequip();
    static void Press_slots();
    static void Press_stone();
    static void Press_infoGradeBonus();
    static void Set_unequip(const std::string& slot_key);

    static inline int unique_id = -1;
    static inline int stone_id = -1;
    static inline bool isShowSlot = false;

private:
    static void SetUI();
    static void SetUI_stat();
    static void SetUI_shape();
    static void SetUI_btns();
    static void SetUI_groupSlots();

    static inline Window window{"dialog_magicstoneDetail", "DIALOG_MAGICSTONE_DETAIL"};
};

}  // namespace orvanthal
