#pragma once

#include "dialogs/filters/FilterWindow.h"
#include "dialogs/filters/ItemFilter.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "player/store/Record.h"

namespace orvanthal {

// Which magic stones the life stone shows while its filter is on.
class Dialog_sortingMagicstone {
public:
    static void Check_sortingData() { filter.Load(); }  // before the list is first drawn
    static bool Passes(const Record& item);

    static void Show() { window.Show(Hide); }
    static void Hide() { window.Hide(); }  // drops what was changed

    static inline ItemFilter filter{
        "magicstone",
        {Dialog_magicstones::slot_attributeTypes.begin(), Dialog_magicstones::slot_attributeTypes.end()}};

private:
    static void RedrawList();

    static inline FilterWindow window{"dialog_sortingMagicstone", "sortingMagicstone", filter,
                                      FilterWindow::KeyAll::HasButton, RedrawList};

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.isShow(); }
};

}  // namespace orvanthal
