#pragma once

#include <string>
#include <string_view>

#include "app/windows/Window.h"

namespace orvanthal {

// What there is to know and to do about a part. A second view shows the deck beside it, to compare.
class Dialog_partDetail {
public:
    static void Show(int uniqueId, std::string_view from);  // `from` is not used
    static void Hide() { window.Close(); }
    static void Set_equip(int target_slotId);

    static std::string CardWords(int uniqueId);  // of a part in a slot

private:
    static void SetUI();
    static void SetView(bool isShowSlots);

    static void Press_equip();
    static void Press_unequip();
    static void Press_infoGradeBonus();

    static inline Window window{"dialog_partDetail", "DIALOG_PART_DETAIL"};
    static inline int unique_id = -1;
};

}  // namespace orvanthal
