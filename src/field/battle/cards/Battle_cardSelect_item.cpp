#include "battle/cards/Battle_cardSelect_item.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/CardFace.h"

namespace orvanthal {

void Battle_cardSelect_item::awake() {
    GetNode().Get<engine::Button>().OnPress([this] { Press(); });
    const Card card = Card::Read(cardKey());
    CardFace::Show(GetNode(), card);
    if (card.kind == Card::Kind::Upgrade) {  // the upgrades of different towers look alike
        GetNode().Get("tower").SetActive(true);
        GetNode().Get<engine::Image>("tower/icon").SetPicture(CardFace::Icon(Card::Tower(card.id)));
    }
    SetUI();
}

void Battle_cardSelect_item::Press() {
    Sound::Playsfx("click");
    std::vector<std::string>& selected = Battle_cardSelect::selectedCards;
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
