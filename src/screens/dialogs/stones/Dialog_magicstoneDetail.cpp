/*
 * Shows one owned stone in a single shared window. Show stores the stone's two ids and the view in
 * static fields, and SetUI redraws everything from them, so a press that changes the view sets
 * isShowSlot and calls SetUI again. Equipping is left to Dialog_magicstones, which applies the
 * rules and reports refusals. Taking a stone out is done here: the slot is emptied, the lobby
 * redrawn, the player data saved and the window closed.
 */
#include "dialogs/stones/Dialog_magicstoneDetail.h"

#include <algorithm>

#include "app/tool/Filled.h"
#include "app/windows/Toast.h"
#include "data/items/json_magicstone.h"
#include "data/json.h"
#include "dialogs/items/Dialog_infoGradeBonus.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "dialogs/stones/StoneSheet.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "player/store/userData.h"

namespace orvanthal {

void Dialog_magicstoneDetail::Show(int uniqueId) {
    // Ownership is checked before the window opens. If Open refuses, the ids below stay as they
    // were, so they still match what was drawn last.
    if (!userData::HasMagicstone(uniqueId) || !window.Open(Hide)) return;
    window.Button("layout/stats_grade/btn_info").OnPress(Press_infoGradeBonus);
    window.Button("layout/btns/btn_equip").OnPress(Press_equip);
    window.Button("layout/btns/btn_unequip").OnPress(Press_unequip);
    window.Button("layout/btns/btn_slots").OnPress(Press_slots);
    window.Button("layout/btns/btn_stone").OnPress(Press_stone);
    // unique_id is the player's own stone, stone_id its row in the table. SetUI reads both, so
    // they are set before it. The view is reset because the static flag would keep its value from
    // the last time.
    unique_id = uniqueId;
    stone_id = userData::GetMagicstoneId_byUniqueId(uniqueId);
    isShowSlot = false;
    SetUI();
}

void Dialog_magicstoneDetail::SetUI() {
    window.Label("layout/label/t", text::magicStone);
    window.Label("layout/desc/t", text::bonusesWhileEquipped);
    // Both views are filled at each redraw; isShowSlot only decides which of them is active.
    window.Get("layout/group_stone").SetActive(!isShowSlot);
    ItemSheet::ShowPortrait(
        window.Get("layout/group_stone/info"), "magicstone", unique_id,
        Filled(json::strUI(text::fitsIntoSlots), {{"{name}", json::strUI(text::lifeTower)}}));
    SetUI_stat();
    SetUI_shape();
    SetUI_btns();
    SetUI_groupSlots();
}

void Dialog_magicstoneDetail::SetUI_stat() {
    ItemSheet::ShowRow(window.Get("layout/stats/stat"), json::strUI(text::effect), "t_value",
                       ItemWords::Effect("magicstone", unique_id));
    ItemSheet::ShowGradeBonus(window.Get("layout/stats_grade"),
                              userData::Get_gradeId("magicstone", unique_id),
                              StoneSheet::GradeBonus(unique_id));
}

void Dialog_magicstoneDetail::SetUI_shape() {
    engine::Node& row = window.Get("layout/stats/shape");
    row.SetActive(!isShowSlot);
    row.Get<engine::Image>("icon").SetPicture("new/icon/ui/attribute_" +
                                              json_magicstone::attribute(stone_id));
    ItemSheet::ShowRow(row, json::strUI(text::element), "t_value", json_magicstone::attribute_name(stone_id));
}

void Dialog_magicstoneDetail::SetUI_btns() {
    // The buttons come in two pairs with one active in each: equip or unequip, slots or stone.
    const bool isEquipped = userData::IsEquippedMagicstoneUniqueId(unique_id);
    ItemSheet::LabelButtons(window);
    window.Get("layout/btns/btn_equip").SetActive(!isEquipped);
    window.Get("layout/btns/btn_unequip").SetActive(isEquipped);
    window.Get("layout/btns/btn_slots").SetActive(!isShowSlot);
    window.Get("layout/btns/btn_stone").SetActive(isShowSlot);
    window.Image("layout/btns/btn_stone/icon").SetPicture(ItemSheet::Icon("magicstone", unique_id));
}

void Dialog_magicstoneDetail::SetUI_groupSlots() {
    engine::Node& group = window.Get("layout/group_slots");
    group.SetActive(isShowSlot);
    group.Get<engine::Text>("name/t").SetText("<b>" + json_magicstone::name(stone_id) + "</b>");
    // The slot id is negative for an attribute without a slot. The view then falls back to slot 0
    // rather than ask for a negative one.
    const int slot =
        Lobby_lifestone_magicstone::Get_slotId_ofAttributeType(json_magicstone::attribute(stone_id));
    StoneSheet::ShowSlot(group, std::max(slot, 0), StoneSheet::Card);
}

void Dialog_magicstoneDetail::Press_slots() {
    isShowSlot = true;
    SetUI();
}

void Dialog_magicstoneDetail::Press_stone() {
    isShowSlot = false;
    SetUI();
}

void Dialog_magicstoneDetail::Press_infoGradeBonus() {
    Dialog_infoGradeBonus::Show("magicstone", unique_id, userData::Get_gradeId("magicstone", unique_id));
}

// The window closes whether or not the stone went in; the lobby is redrawn only if it did.
void Dialog_magicstoneDetail::Press_equip() {
    if (Dialog_magicstones::Set_equip(unique_id)) Lobby_lifestone_magicstone::SetUI();
    Hide();
}

// The stone may be in no slot at all; Set_unequip checks the key before it changes anything.
void Dialog_magicstoneDetail::Press_unequip() { Set_unequip(userData::Get_slotKey_byUniqueId(unique_id)); }

void Dialog_magicstoneDetail::Set_unequip(const std::string& slot_key) {
    // For an empty slot nothing is saved or announced, and the window stays open.
    if (!userData::IsStone_inSlotKey(slot_key)) return;
    // Emptied first, so that both the lobby and the save see the slot without its stone.
    userData::SetEmpty_bySlotKey(slot_key);
    Lobby_lifestone_magicstone::SetUI();
    userData::Save_process();
    Hide();
    Toast::Show(json::strUI(text::takenOff), "negative");
}

}  // namespace orvanthal
