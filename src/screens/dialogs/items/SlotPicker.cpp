/*
 * Runs a window of slot buttons: Ask opens it and ties each slot to the caller's functions, and
 * ShowCards writes the deck's items onto the slots.
 */
#include "dialogs/items/SlotPicker.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "dialogs/items/ItemSheet.h"

namespace orvanthal {

bool SlotPicker::Ask(void (*close)(), void (*equip)(int)) {
    if (!Open(close)) return false;
    int slot = 0;
    for (engine::Node* button : Get("layout/slots").Children()) {
        // Each button captures its own number, 0, 1, 2 in the order of the children, so that order
        // must be the deck's. `equip` runs before the window closes.
        button->Get<engine::Button>().OnPress([=, slot = slot++] {
            equip(slot);
            close();
        });
    }
    return true;
}

void SlotPicker::ShowCards(const ItemDeck& deck, TextId noun, std::string (*wordsOf)(int)) const {
    Text("layout/top/t_title")
        .SetText(FilledWithWords(json::strUI(text::deckOf), {{"{name}", json::strUI(noun)}}));
    Label("layout/desc/t", text::deckIsFull);
    for (int slot = 0; slot < ItemDeck::size; ++slot) {
        ItemSheet::ShowSlot(Get("layout/slots/slot_" + tool::StrN(slot)), deck.category, deck.InSlot(slot),
                            "t_desc", wordsOf);
    }
}

}  // namespace orvanthal
