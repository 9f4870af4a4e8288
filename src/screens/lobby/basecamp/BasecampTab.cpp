#include "lobby/basecamp/BasecampTab.h"

#include <algorithm>
#include <map>
#include <string>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "dialogs/items/Dialog_takeItem_dismantle.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "lobby/items/ItemCell.h"
#include "lobby/items/ItemGrid.h"
#include "lobby/items/ItemList.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

namespace orvanthal {

engine::Node& BasecampTab::tr() const { return Lobby_basecamp::trTap(deck.category); }

void BasecampTab::Prepare() const {
    for (int slot = 0; slot < ItemDeck::size; ++slot) {
        tr().Get<engine::Button>("deck/" + tool::StrN(slot)).OnPress([this, slot] { Press_slot(slot); });
    }
    tr().Get<engine::Button>("count/btn_filter").OnPress([this] { Press_filter(); });
    const auto drawCell = [this](engine::Node& cell, int uniqueId) {
        ItemCell::Show(cell, deck.category, uniqueId, IsInDeck(uniqueId));
    };
    tr().Get<ItemGrid>("items").Init(drawCell, showDetail);
}

int BasecampTab::CountOwned() const {
    const userData::Items* owned = userData::data_myItems.Find(deck.category);
    return owned ? static_cast<int>(owned->size()) : 0;
}

void BasecampTab::SetUI_deck() const {
    for (int slot = 0; slot < ItemDeck::size; ++slot) {
        ItemCell::Show(tr().Get("deck/" + tool::StrN(slot)), deck.category, deck.InSlot(slot));
    }
}

void BasecampTab::SetUI_items() const {
    auto& grid = tr().Get<ItemGrid>("items");
    grid.Show(
        ItemList::ByGrade(deck.category, isFiltering() ? passesFilter : [](const Record&) { return true; }));

    const bool ownsAny = CountOwned() > 0;
    tr().Get("t_empty").SetActive(!ownsAny);
    tr().Get<engine::Text>("t_empty").SetText(json::strUI(text::empty));
    tr().Get("hint").SetActive(grid.Count() == 0);
    tr().Get<engine::Text>("hint/t").SetText(
        json::strUI(ownsAny ? text::filterHidesAll : text::battlesAndBoxesBringSome));
}

void BasecampTab::SetUI_count() const {
    ItemList::ShowCount(tr().Get("count"), deck.category, CountOwned(), tr().Get<ItemGrid>("items").Count(),
                        isFiltering());
}

void BasecampTab::Press_slot(int slot) const {
    if (deck.InSlot(slot) < 0) return;
    deck.Put(slot, -1);
    if (afterUnequip) afterUnequip();
}

void BasecampTab::Press_filter() const {
    filter.Switch(!isFiltering());
    deck.RedrawTab();
}

void BasecampTab::DismantleAll(TextId name) const {
    const std::string question =
        json::strUI(text::dismantleSpareQuestion) + "\n" + json::strUI(text::bestAreKept);
    Dialog_notice::Ask(
        json::strUI(text::dismantle), FilledWithWords(question, {{"{name}", json::strUI(name)}}),
        [this] { Process_dismantleAll().Detach(); }, "submit_dismantleAll");
}

engine::Task<> BasecampTab::Process_dismantleAll() const {
    const userData::Ids spare = SpareCopies();
    if (spare.empty()) {
        Toast::Show(json::strUI(text::nothingToSpare), "negative");
        co_return;
    }
    const std::string category(deck.category);
    co_await Dialog_takeItem_dismantle::Set_dismantle_tempItems(category, spare);
}

userData::Ids BasecampTab::SpareCopies() const {
    const std::map<int, int> bestCopies = deck.BestCopies();
    userData::Ids owned = userData::Get_uniqueIdsAll_inInventory(deck.category);
    std::erase_if(owned, [&](int uniqueId) {
        return bestCopies.at(userData::Get_itemId(deck.category, uniqueId)) == uniqueId || IsInDeck(uniqueId);
    });
    return owned;
}

}  // namespace orvanthal
