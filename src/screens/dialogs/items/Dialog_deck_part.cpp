/*
 * Offers the part deck's slots as cards, with Dialog_partDetail::Set_equip as the picker's
 * callback.
 */
#include "dialogs/items/Dialog_deck_part.h"

#include "dialogs/items/Dialog_partDetail.h"

namespace orvanthal {

void Dialog_deck_part::Show() {
    if (window.Ask(Hide, Dialog_partDetail::Set_equip))
        window.ShowCards(ItemDeck::parts, text::part, Dialog_partDetail::CardWords);
}

}  // namespace orvanthal
