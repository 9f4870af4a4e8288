#include "battle/windows/Dialog_unitDetail_ingame.h"

#include "battle/cards/Battle_deck.h"
#include "battle/cards/CardFace.h"
#include "battle/windows/Dialog_unitDetail_ingame_installed.h"
#include "battle/windows/TowerSheet.h"
#include "data/battle/json_unit.h"
#include "items/stats/ItemManager.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {

void Dialog_unitDetail_ingame::Show(int uniqueId) {
    selected_uniqueId = uniqueId;
    selected_towerId = userData::Get_itemId("unit", uniqueId);
    SetUI();
    // Before the window counts as shown: no topic begins over it afterwards.
    if (json_unit::Has_direction(selected_towerId)) Tutorial::Show(topic::turnTower);
    TowerSheet::Open();
}

void Dialog_unitDetail_ingame::Hide() {
    TowerSheet::Close();
    Dialog_unitDetail_ingame_installed::selectedTower = nullptr;
}

void Dialog_unitDetail_ingame::Press_rotate() {
    Battle_deck::SetRotate(selected_uniqueId);
    SetUI();
}

void Dialog_unitDetail_ingame::SetUI() {
    const Record& base = ItemManager::get_base_stats(selected_uniqueId);
    TowerSheet::SetUI(selected_uniqueId, selected_towerId,
                      [&](std::string_view key) { return TowerTable::StatOf(base, key); });
    if (!json_unit::Has_direction(selected_towerId)) return;

    const std::string facing =
        CardFace::Facing(selected_towerId, Battle_deck::Get_towerDir(selected_uniqueId));
    TowerSheet::tr().Get<engine::Image>("layout/info/icon/sprite").SetPicture("new/icon/unit/" + facing);
    TowerSheet::tr().Get("layout/btns/btn_rotate").SetActive(true);
}

}  // namespace orvanthal
