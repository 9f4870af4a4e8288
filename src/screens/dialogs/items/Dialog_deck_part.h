#pragma once

#include "dialogs/items/SlotPicker.h"

namespace orvanthal {

// Chooses the slot of the full deck for the part whose window is open.
class Dialog_deck_part {
public:
    static void Show();
    static void Hide() { window.Close(); }

private:
    static inline SlotPicker window{"dialog_deck_part", "dialog_deck_part"};
};

}  // namespace orvanthal
