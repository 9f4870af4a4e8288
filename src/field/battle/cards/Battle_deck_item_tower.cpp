#include "battle/cards/Battle_deck_item_tower.h"

#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Battle_deck_item_grabbed.h"
#include "battle/cards/CardFace.h"
#include "battle/map/Map.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "data/battle/json_unit.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"

namespace orvanthal {

void Battle_deck_item_tower::Init(int ownedId) {
    uniqueId = ownedId;
    towerId = userData::Get_itemId("unit", uniqueId);
    Bind(Card::Tower(uniqueId));
    engine::Node& rotation = GetNode().Get("btn_rotation");
    rotation.SetActive(json_unit::Has_direction(towerId));
    rotation.Get<engine::Button>().OnPress([this] { Press_rotation(); });
    SetUI();
}

void Battle_deck_item_tower::SetUI() {
    Battle_deck_item::SetUI();
    GetNode().Get<engine::Image>("icon").SetPicture("new/icon/unit/" + Facing());
}

int Battle_deck_item_tower::Amount() const { return Battle_deck::Get_towerAmount(uniqueId); }

std::string Battle_deck_item_tower::Facing() const {
    return CardFace::Facing(towerId, Battle_deck::Get_towerDir(uniqueId));
}

void Battle_deck_item_tower::Press() {
    Dialog_unitDetail_ingame::Show(uniqueId);
    Sound::Playsfx("click");
}

void Battle_deck_item_tower::Press_rotation() {
    Battle_deck::SetRotate(uniqueId);
    Sound::Playsfx("click");
}

void Battle_deck_item_tower::Floating(int fingerId) {
    // Another finger or the back key may have been quicker.
    const bool isBusy = Battle::isFloating || states::openedWindows.Count() > 0;
    if (isBusy || Battle::isPause || !IsAffordable()) return;

    Battle::isFloating = true;
    Battle::Show_msg(false);
    Map::Show_limit(true);
    Battle_deck::Show_cancelArea();

    engine::Node& copy =
        engine::Templates::Make("new/unit/" + Facing(), v::trIngame().Get("layout/grabbedItem"));
    copy.SetScale(v::default_size);
    copy.Rename("grabbedItem");
    copy.Add<Battle_deck_item_grabbed>().Init(uniqueId, fingerId);
}

}  // namespace orvanthal
