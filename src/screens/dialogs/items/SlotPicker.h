#pragma once

#include <string>

#include "app/windows/Window.h"
#include "data/texts/text.h"
#include "dialogs/items/ItemDeck.h"

namespace orvanthal {

// The window that asks which slot of a full deck makes way for an item.
class SlotPicker : public Window {
public:
    using Window::Window;

    // Opens it, unless it is open. A press on a slot closes it and calls `equip`.
    bool Ask(void (*close)(), void (*equip)(int slot));
    // Shows the slots as cards with words (the template items/deck_cards).
    void ShowCards(const ItemDeck& deck, TextId noun, std::string (*wordsOf)(int uniqueId)) const;
};

}  // namespace orvanthal
