#include "lobby/basecamp/Lobby_basecamp_part.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "dialogs/filters/Dialog_sortingPart.h"
#include "dialogs/items/Dialog_partDetail.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {

const BasecampTab Lobby_basecamp_part::tab{
    .deck = ItemDeck::parts,
    .filter = Dialog_sortingPart::filter,
    .passesFilter = Dialog_sortingPart::Passes,
    .showDetail = [](int uniqueId) { Dialog_partDetail::Show(uniqueId, ""); },
};

void Lobby_basecamp_part::Prepare() {
    tab.Prepare();
    for (int deckId = 0; deckId < deck_count; ++deckId) {
        tab.tr().Get<engine::Button>("deck/btns/btn_deck_" + tool::StrN(deckId)).OnPress([deckId] {
            Press_deck(deckId);
        });
    }
}

void Lobby_basecamp_part::SetUI() {
    if (!isShow()) return;
    const std::string number = tool::StrN(userData::selected_deckId("part") + 1);
    tab.tr().Get<engine::Text>("desc/t").SetText(json::strUI(text::deck) + " " + tool::Set_yellow(number));
    SetUI_items();
    SetUI_count();
    SetUI_deck();
}

void Lobby_basecamp_part::SetUI_items() {
    tab.SetUI_items();
    Tutorial::Show(tab.CountOwned() > 0 ? topic::parts : topic::noParts);
}

void Lobby_basecamp_part::Press_deck(int deckId) {
    userData::Set_selected_deck_id("part", deckId);
    SetUI();
}

}  // namespace orvanthal
