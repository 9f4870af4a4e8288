/*
 * Runs the deck buttons and the dismantling for a window that shows one growing item. OpenFor
 * stores the item's unique id and wires the buttons, and later presses work on that stored id
 * through kind.deck. Dismantling asks the player first, checks for refusals after the answer, and
 * only then hands the item to Dialog_takeItem_dismantle.
 */
#include "dialogs/items/GrowingItemWindow.h"

#include <vector>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "dialogs/items/Dialog_takeItem_dismantle.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "player/store/userData.h"

namespace orvanthal {

// The id is stored only once the window has opened, so a refused call doesn't change the item on
// show. The handlers capture this, so the window object has to outlive its buttons;
// Dialog_unitDetail keeps its own in a static.
bool GrowingItemWindow::OpenFor(int uniqueId, void (*close)()) {
    if (!Open(close)) return false;
    selected_uniqueId = uniqueId;
    ItemSheet::LabelButtons(*this);
    Button("layout/btns/btn_equip").OnPress(kind.Press_equip);
    Button("layout/btns/btn_unequip").OnPress([this] { Press_unequip(); });
    Button("layout/btns/btn_change").OnPress([this] { Press_change(); });
    Button("layout/btns/btn_dismantle").OnPress([this] { Press_dismantle(); });
    WireUpgrades();
    return true;
}

// Compares the slot of this very item with the slot of its kind. If copy 4 stands in slot 2 and
// the window shows copy 7 of the same kind, twinSlot is 2 and ownSlot is -1, so change and
// dismantle show. For copy 4 both are 2, and only unequip shows. With none of the kind in the
// deck, equip and dismantle show.
void GrowingItemWindow::SetUI_btns() {
    const int twinSlot = kind.deck.SlotOfSameKind(selected_uniqueId);
    const int ownSlot = kind.deck.SlotOf(selected_uniqueId);
    const bool isEquipped = ownSlot >= 0 && ownSlot == twinSlot;
    Get("layout/btns/btn_equip").SetActive(twinSlot < 0);
    Get("layout/btns/btn_unequip").SetActive(isEquipped);
    Get("layout/btns/btn_change").SetActive(twinSlot >= 0 && !isEquipped);
    Get("layout/btns/btn_dismantle").SetActive(!isEquipped);
    Get("layout/info/icon/equip").SetActive(ownSlot >= 0);
}

void GrowingItemWindow::Set_equip(int target_slotId) {
    Close();
    kind.deck.Equip(target_slotId, selected_uniqueId);
}

// The copy takes over the slot of its own kind, which keeps the deck at one of each. The slot is
// looked up at the press, and nothing is written if the kind has left the deck.
void GrowingItemWindow::Press_change() {
    Close();
    const int slot = kind.deck.SlotOfSameKind(selected_uniqueId);
    if (slot >= 0) kind.deck.Put(slot, selected_uniqueId);
}

void GrowingItemWindow::Press_unequip() {
    if (kind.deck.Unequip(selected_uniqueId)) Close();
}

void GrowingItemWindow::Press_dismantle() {
    const std::string_view category = kind.deck.category;
    const std::string grade = tool::GetGradeName(userData::Get_gradeId(category, selected_uniqueId));
    const std::string& name = ItemWords::Name(category, userData::Get_itemId(category, selected_uniqueId));
    std::string question = Filled(json::strUI(text::dismantleQuestion),
                                  {{"{grade}", tool::Set_yellow(grade)}, {"{name}", tool::Set_yellow(name)}});
    if (kind.warnsOfDismantling) question += "\n" + json::strUI(text::noWayBack);
    Dialog_notice::Ask(
        json::strUI(text::dismantle), question, [this] { Process_dismantle().Detach(); },
        std::string(kind.dismantleCode));
}

// A player who can't fill the deck may not fight, and so would hardly ever win another tower.
std::string GrowingItemWindow::Get_refusal() const {
    // The dismantle button is hidden only for an item in the chosen deck, so one that stands in
    // another deck is caught here.
    if (kind.deck.IsInAnyDeck(selected_uniqueId))
        return Filled(json::strUI(text::stillInDeck), {{"{name}", json::strUI(kind.noun)}});
    const bool isMissed = kind.fightsOnlyInFullDeck && kind.deck.IsFullOnlyWith(selected_uniqueId);
    return isMissed ? json::strUI(text::fiveTowersNeeded) : "";
}

// The refusal is worked out after the player has confirmed, so it goes by the decks as they are at
// that moment. The id is copied before the wait, because the window is closed by then and could be
// opened for another item. The tab is redrawn whether or not the trade went through.
engine::Task<> GrowingItemWindow::Process_dismantle() {
    if (const std::string refusal = Get_refusal(); !refusal.empty()) {
        Toast::Show(refusal, "negative");
        co_return;
    }
    Close();
    const std::string category(kind.deck.category);
    const std::vector<int> uniqueIds{selected_uniqueId};
    co_await Dialog_takeItem_dismantle::Set_dismantle_tempItems(category, uniqueIds);
    kind.deck.RedrawTab();
}

}  // namespace orvanthal
