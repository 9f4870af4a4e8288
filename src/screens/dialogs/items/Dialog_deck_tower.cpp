/*
 * Shows the tower deck as icons in the colours of their grades, so that the player can choose a
 * slot, and gives the picker Dialog_unitDetail::Set_equip as its callback.
 */
#include "dialogs/items/Dialog_deck_tower.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "dialogs/items/Dialog_unitDetail.h"
#include "dialogs/items/ItemSheet.h"
#include "player/store/userData.h"

namespace orvanthal {

void Dialog_deck_tower::Show() {
    if (!window.Ask(Hide, Dialog_unitDetail::Set_equip)) return;
    // Made once for two places: the title, and the sentence below it that names the deck.
    const std::string deck =
        FilledWithWords(json::strUI(text::deckOf), {{"{name}", json::strUI(text::tower)}});
    window.Text("layout/top/t_title").SetText(deck);
    window.Text("layout/desc/t").SetText(Filled(json::strUI(text::fullTapOne), {{"{name}", deck}}));

    // The cells are named by slot number from 0, so the tower in slot 2 goes to "layout/slots/2".
    for (int slot = 0; slot < ItemDeck::size; ++slot) {
        const int uniqueId = ItemDeck::towers.InSlot(slot);
        engine::Node& cell = window.Get("layout/slots/" + tool::StrN(slot));
        cell.Get<engine::Image>("icon").SetPicture(ItemSheet::Icon("unit", uniqueId));
        cell.Get<engine::Image>("grade").SetColor(
            tool::GetGradeColor(userData::Get_gradeId("unit", uniqueId)));
    }
}

}  // namespace orvanthal
