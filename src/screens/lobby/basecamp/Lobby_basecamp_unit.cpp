#include "lobby/basecamp/Lobby_basecamp_unit.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/filters/Dialog_sortingTower.h"
#include "dialogs/items/Dialog_unitDetail.h"
#include "items/generators/ItemManager_generator.h"
#include "items/stats/ItemManager.h"
#include "platform/ui/Text.h"
#include "player/store/userData_myItems.h"

namespace orvanthal {

const BasecampTab Lobby_basecamp_unit::tab{
    .deck = ItemDeck::towers,
    .filter = Dialog_sortingTower::filter,
    .passesFilter = Dialog_sortingTower::Passes,
    .showDetail = [](int uniqueId) { Dialog_unitDetail::Show(uniqueId); },
};

void Lobby_basecamp_unit::SetUI() {
    if (!isShow()) return;
    ItemManager::Set_stats();
    tab.tr().Get<engine::Text>("desc/t").SetText(json::strUI(text::towerDeckHint));
    SetUI_items();
    SetUI_count();
    SetUI_deck();
}

void Lobby_basecamp_unit::SetUI_items() {
    if (!isFiltering()) MoveStrayLifeTowers();  // no filter lets one through
    tab.SetUI_items();
}

void Lobby_basecamp_unit::SetUI_count() {
    tab.tr().Get("count").SetActive(tab.CountOwned() > 0);
    tab.SetUI_count();
}

// Old saves may hold a life tower among the towers. The next save of the items keeps the repair.
void Lobby_basecamp_unit::MoveStrayLifeTowers() {
    for (const int uniqueId : userData::Get_towerUniqueIdsAll_inMyItems()) {
        const int towerId = userData::Get_itemId("unit", uniqueId);
        if (std::ranges::count(json_unit::ids_lifetower, towerId) == 0) continue;
        tool::tshow_error("--- WRONG TOWER . tower id : " + tool::StrN(towerId) +
                          " | unique id : " + tool::StrN(uniqueId));
        userData_myItems::Remove(uniqueId, "unit");

        userData::Items* lifeTowers = userData::data_myItems.Find("lifetower");
        const auto isThisOne = [towerId](const auto& owned) { return owned.second.Int("id", -1) == towerId; };
        if (!lifeTowers || std::ranges::any_of(*lifeTowers, isThisOne)) continue;
        const Record lifeTower = ItemManager_generator::new_lifetower_stats_fixedUnitId(towerId);
        lifeTowers->Set(lifeTower.Int("unique_id"), lifeTower);
    }
}

}  // namespace orvanthal
