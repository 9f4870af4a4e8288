#pragma once

#include "dialogs/filters/FilterWindow.h"
#include "dialogs/filters/ItemFilter.h"
#include "player/store/Record.h"

namespace orvanthal {

// Which towers the base camp shows while its filter is on.
class Dialog_sortingTower {
public:
    static void Check_sortingData() { filter.Load(); }  // before the list is first drawn
    static bool Passes(const Record& item);

    static void Show() { window.Show(Hide); }
    static void Hide() { window.Hide(); }  // drops what was changed

    static inline ItemFilter filter{"tower"};

private:
    static void RedrawList();

    static inline FilterWindow window{"dialog_sortingTower", "sortingTower", filter,
                                      FilterWindow::KeyAll::GoesWithSelectAll, RedrawList};

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.isShow(); }
};

}  // namespace orvanthal
