#include "lobby/lifestone/Lobby_lifestone_magicstone.h"

#include <algorithm>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "data/json.h"
#include "dialogs/filters/Dialog_sortingMagicstone.h"
#include "dialogs/stones/Dialog_magicstoneDetail.h"
#include "lobby/items/ItemCell.h"
#include "lobby/items/ItemGrid.h"
#include "lobby/items/ItemList.h"
#include "lobby/lifestone/Lobby_lifestone.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr int slotCount = static_cast<int>(Dialog_magicstones::slot_attributeTypes.size());

ItemGrid& stoneGrid() { return Lobby_lifestone::trLayout_magicstone().Get<ItemGrid>("items"); }

int ownedStoneCount() { return static_cast<int>(userData::getMagicstoneUniqueIds_inMyItems().size()); }

void showSlot(engine::Node& slot, int slot_id) {
    int place = 0;
    for (const int uniqueId : userData::GetMagicstoneUniqueIdsAll_byTowerSlot(slot_id)) {
        const int grade = userData::Get_gradeId("magicstone", uniqueId);
        slot.Get<engine::Image>("grades/grade_" + tool::StrN(place++))
            .SetColor(grade < 0 ? v::color_noGrade : tool::GetGradeColor(grade));
    }
    const std::string level = tool::StrN(userData::GetLevelId_lifetowerSlot(slot_id) + 1);
    slot.Get<engine::Text>("t_level").SetText(Filled(json::strUI(text::levelNumber), {{"{level}", level}}));
}

}  // namespace

PerPlayer<std::vector<int>> Lobby_lifestone_magicstone::selected_unique_ids;

engine::Node& Lobby_lifestone_magicstone::tr() { return Lobby_lifestone::trLayout_magicstone(); }
bool Lobby_lifestone_magicstone::isShow() { return tr().IsActiveInScene(); }

int Lobby_lifestone_magicstone::Get_slotId_ofAttributeType(std::string_view attribute) {
    const auto found = std::ranges::find(slot_attributeTypes, attribute);
    return found == slot_attributeTypes.end() ? -1 : static_cast<int>(found - slot_attributeTypes.begin());
}

std::string Lobby_lifestone_magicstone::GetAttributeKey(int index) {
    return std::string(slot_attributeTypes.at(static_cast<size_t>(index)));
}

bool Lobby_lifestone_magicstone::isFiltering() { return Dialog_sortingMagicstone::filter.IsOn(); }
void Lobby_lifestone_magicstone::Set_isFiltering(bool isOn) { Dialog_sortingMagicstone::filter.Switch(isOn); }

void Lobby_lifestone_magicstone::Prepare() {
    using engine::Button;
    stoneGrid().Init(SetUI_item, Press_magicstone);
    tr().Get<Button>("count/btn_filter").OnPress(Press_btnFilter);
    tr().Get<Button>("btns/btn_resetSelect").OnPress(Press_deselectAll);
    tr().Get<Button>("btns/btn_sorting").OnPress(Press_sorting);
    tr().Get<Button>("btns/btn_mergeAll").OnPress(Press_mergeAll);
    tr().Get<Button>("btns/btn_unequipAll").OnPress(Press_unequipAll);
    for (int id = 0; id < slotCount; ++id)
        tr().Get<Button>("slot/" + tool::StrN(id)).OnPress([id] { Press_slot(id); });
}

void Lobby_lifestone_magicstone::SetUI() {
    Dialog_sortingMagicstone::Check_sortingData();  // each time, for the account may have changed
    SetUI_desc();
    SetUI_items();
    SetUI_count();
    SetUI_btns();
    SetUI_slots().Detach();
    userData::Clear_isNew("magicstone");
}

void Lobby_lifestone_magicstone::SetUI_desc() {
    tr().Get<engine::Text>("desc/t").SetText(MergeRule(tool::Set_yellow(json::strUI(text::magicStone))));
}

void Lobby_lifestone_magicstone::SetUI_items() {
    stoneGrid().Show(ItemList::ByGrade("magicstone", [isFiltered = isFiltering()](const Record& stone) {
        return !isFiltered || Dialog_sortingMagicstone::Passes(stone);
    }));
    SetUI_empty();
}

void Lobby_lifestone_magicstone::SetUI_item(engine::Node& cell, int unique_id) {
    ItemCell::Show(cell, "magicstone", unique_id, userData::IsEquippedMagicstoneUniqueId(unique_id));
    cell.Get("lock").SetActive(std::ranges::count(selected_unique_ids, unique_id) > 0);
}

void Lobby_lifestone_magicstone::SetUI_empty() {
    const TextId hint = ownedStoneCount() > 0 ? text::filterHidesAll : text::battlesAndBoxesBringSome;
    engine::Node& note = tr().Get("items/t_empty");
    note.SetActive(stoneGrid().Count() == 0);
    note.Get<engine::Text>().SetText(json::strUI(text::empty));
    note.Get<engine::Text>("t_hint").SetText(json::strUI(hint));
}

void Lobby_lifestone_magicstone::SetUI_count() {
    ItemList::ShowCount(tr().Get("count"), "magicstone", ownedStoneCount(), stoneGrid().Count(),
                        isFiltering());
}

void Lobby_lifestone_magicstone::SetUI_btns() {
    tr().Get<engine::Text>("btns/btn_mergeAll/t").SetText(json::strUI(text::mergeAllMaterials));
    tr().Get<engine::Text>("btns/btn_sorting/t").SetText(json::strUI(text::setFilter));
    tr().Get<engine::Text>("btns/btn_unequipAll/t").SetText(json::strUI(text::takeAllOff));
}

// The badges come last: only they wait for the wallet.
engine::Task<> Lobby_lifestone_magicstone::SetUI_slots() {
    tr().Get<engine::Text>("slot/desc/t").SetText(json::strUI(text::tapAnElement));
    for (int id = 0; id < slotCount; ++id) showSlot(tr().Get("slot/" + tool::StrN(id)), id);
    for (int id = 0; id < slotCount; ++id) {
        const bool canRise = co_await Dialog_magicstones::CanLevelUp(id);
        tr().Get("slot/" + tool::StrN(id) + "/new").SetActive(canRise);
    }
}

void Lobby_lifestone_magicstone::Press_slot(int slot_id) { Dialog_magicstones::Show(slot_id, false); }
void Lobby_lifestone_magicstone::Press_magicstone(int unique_id) { Dialog_magicstoneDetail::Show(unique_id); }
void Lobby_lifestone_magicstone::Press_sorting() { Dialog_sortingMagicstone::Show(); }

void Lobby_lifestone_magicstone::Press_btnFilter() {
    Set_isFiltering(!isFiltering());
    SetUI();
}

void Lobby_lifestone_magicstone::Set_select(int unique_id) {
    if (std::erase(selected_unique_ids, unique_id) == 0) selected_unique_ids.push_back(unique_id);
    SetUI_items();
}

void Lobby_lifestone_magicstone::Press_deselectAll() {
    selected_unique_ids.clear();
    SetUI_items();
}

void Lobby_lifestone_magicstone::Press_unequipAll() {
    Dialog_notice::Ask(json::strUI(text::takeAllOff), json::strUI(text::takeAllStonesOutQuestion),
                       Process_unequipAll, "unequip_magicstone");
}

void Lobby_lifestone_magicstone::Process_unequipAll() {
    for (int id = 0; id < slotCount; ++id) {
        for (int place = 0; place < Dialog_magicstones::stonesPerSlot; ++place)
            userData::SetEmpty_bySlotKey(Dialog_magicstones::SlotKey(id, place));
        showSlot(tr().Get("slot/" + tool::StrN(id)), id);
    }
    SetUI_items();
    userData::Save_process();
}

}  // namespace orvanthal
