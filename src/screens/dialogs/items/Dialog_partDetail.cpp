/*
 * Runs the window of one owned part, which switches between two views: the part itself and the
 * slots of the deck. Show stores the part's id in unique_id, and SetUI and the button handlers all
 * work from it. Press_equip settles what happens to a part of the same kind, then either equips at
 * once or lets Dialog_deck_part ask for a slot. Equipping and a successful unequipping both close
 * the window.
 */
#include "dialogs/items/Dialog_partDetail.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/items/json_part.h"
#include "data/json.h"
#include "dialogs/items/Dialog_deck_part.h"
#include "dialogs/items/Dialog_infoGradeBonus.h"
#include "dialogs/items/ItemDeck.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

int gradeOfPart(int uniqueId) { return userData::Get_gradeId("part", uniqueId); }

std::string aboutParts(TextId sentence) {
    return Filled(json::strUI(sentence), {{"{name}", json::strUI(text::part)}});
}

}  // namespace

// A part that isn't owned, or a window that doesn't open, leaves unique_id as it was.
void Dialog_partDetail::Show(int uniqueId, std::string_view /*from*/) {
    if (!userData::HasItem("part", uniqueId) || !window.Open(Hide)) return;
    // Set before SetUI and before any button can be pressed, since they all read it.
    unique_id = uniqueId;
    window.Button("layout/btns/btn_equip").OnPress(Press_equip);
    window.Button("layout/btns/btn_unequip").OnPress(Press_unequip);
    window.Button("layout/btns/btn_slots").OnPress([] { SetView(true); });
    window.Button("layout/btns/btn_part").OnPress([] { SetView(false); });
    window.Button("layout/stats_grade/btn_info").OnPress(Press_infoGradeBonus);
    SetUI();
}

void Dialog_partDetail::SetUI() {
    const int id = userData::Get_partId(unique_id);
    const int grade = gradeOfPart(unique_id);
    window.Label("layout/label/t", text::part);
    window.Label("layout/desc/t", text::bonusesWhileEquipped);
    ItemSheet::LabelButtons(window);
    ItemSheet::ShowPortrait(window.Get("layout/info"), "part", unique_id, aboutParts(text::fitsIntoSlots));
    ItemSheet::ShowRow(window.Get("layout/stats/stat"), json::strUI(text::effect), "t_value",
                       ItemWords::Effect("part", unique_id));
    ItemSheet::ShowGradeBonus(window.Get("layout/stats_grade"), grade,
                              ItemWords::ForTargets("part", id, ItemWords::Upgrades("part", id, grade)));

    // Asks about all decks, so a part used only in another deck also shows the unequip button;
    // Press_unequip answers that case with a message.
    const bool isEquipped = ItemDeck::parts.IsInAnyDeck(unique_id);
    window.Get("layout/info/icon/equip").SetActive(isEquipped);
    window.Get("layout/btns/btn_unequip").SetActive(isEquipped);
    window.Get("layout/btns/btn_equip").SetActive(!isEquipped);

    window.Text("layout/group_slots/name/t").SetText("<color=#CCC7C2>" + json_part::name(id) + "</color>");
    for (int slot = 0; slot < ItemDeck::size; ++slot) {
        ItemSheet::ShowSlot(window.Get("layout/group_slots/slot_" + tool::StrN(slot)), "part",
                            ItemDeck::parts.InSlot(slot), "t_name", CardWords);
    }
}

// The two groups are switched in opposite ways, so one view replaces the other. Each button goes
// with the view it leaves: btn_part is seen with the slots and brings the part back.
void Dialog_partDetail::SetView(bool isShowSlots) {
    for (const char* path : {"layout/group_slots", "layout/btns/btn_part"})
        window.Get(path).SetActive(isShowSlots);
    for (const char* path : {"layout/info", "layout/desc", "layout/btns/btn_slots"})
        window.Get(path).SetActive(!isShowSlots);
}

// Shared by the slots here and the cards of Dialog_deck_part, so a part reads the same in both.
std::string Dialog_partDetail::CardWords(int uniqueId) {
    const int id = userData::Get_partId(uniqueId);
    return ItemWords::Card("part", id,
                           ItemWords::ForTargets("part", id, ItemWords::Bonuses("part", uniqueId),
                                                 ItemWords::Manner::StressingTowers));
}

// One of the same kind makes way only for a better one.
void Dialog_partDetail::Press_equip() {
    const ItemDeck& deck = ItemDeck::parts;
    const int twinSlot = deck.SlotOfSameKind(unique_id);
    // An equal grade is refused as well: against an equipped grade 2, another 2 brings the message
    // and a 3 goes on. The test for a twin comes first, so a negative slot never reaches InSlot
    // here.
    if (twinSlot >= 0 && gradeOfPart(unique_id) <= gradeOfPart(deck.InSlot(twinSlot)))
        return Toast::Show(aboutParts(text::sameAlreadyEquipped), "negative");
    // The twin's slot is taken even when others are empty; using an empty one would put two of a
    // kind into the deck.
    const int slot = twinSlot >= 0 ? twinSlot : deck.EmptySlot();
    slot >= 0 ? Set_equip(slot) : Dialog_deck_part::Show();
}

// Doesn't look for twins itself: Press_equip does that before it calls this or opens the picker.
void Dialog_partDetail::Set_equip(int target_slotId) {
    Hide();
    ItemDeck::parts.Equip(target_slotId, unique_id);
}

void Dialog_partDetail::Press_unequip() {
    if (ItemDeck::parts.Unequip(unique_id)) return Hide();
    // One is added for the player's eyes: deck id 1 is shown as number 2.
    const int deck = userData::Get_deckId_with("part", unique_id) + 1;  // another one than the chosen
    Toast::Show(Filled(json::strUI(text::partInOtherDeck), {{"{number}", tool::StrN(deck)}}), "negative");
}

void Dialog_partDetail::Press_infoGradeBonus() {
    Dialog_infoGradeBonus::Show("part", unique_id, gradeOfPart(unique_id));
}

}  // namespace orvanthal
