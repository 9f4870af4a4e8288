#pragma once

#include "dialogs/items/SlotPicker.h"

namespace orvanthal {

// Chooses the slot of the full deck for the tower whose window is open.
class Dialog_deck_tower {
public:
    static void Show();
    static void Hide() { window.Close(); }

private:
    static inline SlotPicker window{"dialog_deck_tower", "DIALOG_DECK_TOWER"};
};

}  // namespace orvanthal
