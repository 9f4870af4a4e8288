#pragma once

#include "dialogs/filters/FilterWindow.h"
#include "dialogs/filters/ItemFilter.h"
#include "player/store/Record.h"

namespace orvanthal {

// Which artifacts the base camp shows while its filter is on.
class Dialog_sortingArtifact {
public:
    static void Check_sortingData() { filter.Load(); }  // before the list is first drawn
    static bool Passes(const Record& item);

    static void Show() { window.Show(Hide); }
    static void Hide() { window.Hide(); }  // drops what was changed

    static inline ItemFilter filter{"artifact"};

private:
    static void RedrawList();

    static inline FilterWindow window{"dialog_sortingArtifact", "sortingArtifact", filter,
                                      FilterWindow::KeyAll::HasButton, RedrawList};

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return window.isShow(); }
};

}  // namespace orvanthal
