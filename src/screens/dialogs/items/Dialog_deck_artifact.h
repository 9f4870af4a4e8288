#pragma once

#include "dialogs/items/SlotPicker.h"

namespace orvanthal {

// Chooses the slot of the full deck for the artifact whose window is open.
class Dialog_deck_artifact {
public:
    static void Show();
    static void Hide() { window.Close(); }

private:
    static inline SlotPicker window{"dialog_deck_artifact", "DIALOG_DECK_ARTIFACT"};
};

}  // namespace orvanthal
