/*
 * One card of the selection. Its node's name is the card's key, which decides the face shown and
 * is what a press adds to or takes from the selection list that all cards share.
 */
#include "battle/cards/Battle_cardSelect_item.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/CardFace.h"

namespace orvanthal {

void Battle_cardSelect_item::awake() {
    GetNode().Get<engine::Button>().OnPress([this] { Press(); });
    CardFace::Show(GetNode(), Card::Read(cardKey()));
    SetUI();
}

void Battle_cardSelect_item::Press() {
    Sound::Playsfx("click");
    std::vector<std::string>& selected = Battle_cardSelect::selectedCards;
    // With a target of 1 a press replaces the choice: A is cleared, B goes in, and pressing B
    // again keeps it. From 2 on a press toggles, and a new card is ignored once the list is full.
    if (Battle_cardSelect::targetCountSelectCard < 2) {
        selected.clear();
        Battle_cardSelect::SetUI_itemsAll();
    }
    if (isSelected()) {
        std::erase(selected, cardKey());
    } else if (std::ssize(selected) < Battle_cardSelect::targetCountSelectCard) {
        selected.push_back(cardKey());
    }
    SetUI();
    Battle_cardSelect::SetUI_btnSubmit();
}

void Battle_cardSelect_item::SetUI() { GetNode().Get("checked").SetActive(isSelected()); }

const std::string& Battle_cardSelect_item::cardKey() const { return GetNode().Name(); }

bool Battle_cardSelect_item::isSelected() const {
    return std::ranges::count(Battle_cardSelect::selectedCards, cardKey()) > 0;
}

}  // namespace orvanthal
