#pragma once

#include "dialogs/filters/ItemFilter.h"
#include "player/store/Record.h"

namespace orvanthal {

// Which towers the base camp shows while its filter is on.
class Dialog_sortingTower {
public:
    static void Check_sortingData() { filter.Load(); }  // before the list is first drawn
    static bool Passes(const Record& item);

    static void Show();
    static void Hide();  // stores nothing
    static bool isShow();

    static inline ItemFilter filter{"sortings_tower_"};
};

}  // namespace orvanthal
