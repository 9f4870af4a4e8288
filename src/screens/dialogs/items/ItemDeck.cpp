/*
 * Looks up and changes the player's chosen deck for towers, artifacts and parts with the same
 * code. Each of the three decks is a set of userData functions, so its slots are fetched anew at
 * each call and no copy is kept here. Lookups give -1 when they find nothing, and changes go
 * through Put, which writes, saves and redraws in that order.
 */
#include "dialogs/items/ItemDeck.h"

#include <algorithm>
#include <set>
#include <utility>

#include "app/windows/Toast.h"
#include "data/json.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_part.h"
#include "lobby/basecamp/Lobby_basecamp_unit.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Gives the index of the first match, or -1, which callers test for with a comparison to 0.
int firstSlot(const std::vector<int>& slots, auto matches) {
    const auto found = std::ranges::find_if(slots, matches);
    return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

}  // namespace

const ItemDeck ItemDeck::towers{"unit", userData::towerUniqueIds_currentDeck,
                                userData::Set_towerUniqueId_toCurrentDeck, userData::Is_equipped_unit,
                                Lobby_basecamp_unit::SetUI};
const ItemDeck ItemDeck::artifacts{"artifact", userData::Get_artifactUniqueIds_currentDeck,
                                   userData::Set_artifactUniqueId_toCurrentDeck,
                                   userData::Is_equipped_artifact, Lobby_basecamp_artifact::SetUI};
const ItemDeck ItemDeck::parts{"part", userData::Get_partUniqueIds_currentDeck,
                               userData::Set_partUniqueId_currentDeck, userData::Is_equipped_part,
                               Lobby_basecamp_part::SetUI};

// The stored list may be shorter than the deck, and a slot past its end reads as empty. Slots
// count from 0, and a negative one must not be passed.
int ItemDeck::InSlot(int slot) const {
    const std::vector<int>& slots = Slots();
    return slot < std::ssize(slots) ? slots[static_cast<size_t>(slot)] : -1;
}

int ItemDeck::SlotOf(int uniqueId) const {
    return firstSlot(Slots(), [&](int other) { return other == uniqueId; });
}

// Ownership is checked before the table id is read, so empty slots and items that are gone never
// match. The item itself counts as its own kind, so this can give the same slot as SlotOf.
int ItemDeck::SlotOfSameKind(int uniqueId) const {
    const int id = userData::Get_itemId(category, uniqueId);
    return firstSlot(Slots(), [&](int other) {
        return userData::HasItem(category, other) && userData::Get_itemId(category, other) == id;
    });
}

int ItemDeck::EmptySlot() const {
    return firstSlot(Slots(), [](int other) { return other < 0; });
}

// Collects the other kinds in a set, so copies count once. With four other kinds and no second
// copy of this one the answer is true, since four can't fill five slots. A second copy puts this
// kind in the set, and five other kinds are enough without it; either makes it false.
bool ItemDeck::IsFullOnlyWith(int uniqueId) const {
    std::set<int> others;
    for (const int owned : userData::Get_uniqueIdsAll_inInventory(category)) {
        if (owned != uniqueId) others.insert(userData::Get_itemId(category, owned));
    }
    return std::ssize(others) < size && !others.contains(userData::Get_itemId(category, uniqueId));
}

// Pairs compare by grade first and by level only when grades are equal, so grade 3 at level 0
// beats grade 2 at level 9. The first copy met starts as the best, and only a strictly better one
// replaces it, so ties keep the earlier one in the inventory.
std::map<int, int> ItemDeck::BestCopies() const {
    const auto worth = [this](int uniqueId) {
        return std::pair(userData::Get_gradeId(category, uniqueId),
                         userData::Get_levelId(category, uniqueId));
    };
    std::map<int, int> copies;
    for (const int uniqueId : userData::Get_uniqueIdsAll_inInventory(category)) {
        int& best = copies.try_emplace(userData::Get_itemId(category, uniqueId), uniqueId).first->second;
        if (worth(uniqueId) > worth(best)) best = uniqueId;
    }
    return copies;
}

void ItemDeck::Put(int slot, int uniqueId) const {
    Write(slot, uniqueId);
    userData::Save_process();
    RedrawTab();
}

void ItemDeck::Equip(int slot, int uniqueId) const {
    Put(slot, uniqueId);
    Toast::Show(json::strUI(text::equipped), "negative");
}

// Emptying a slot means writing -1 into it, the value that EmptySlot finds again. Nothing is saved
// or shown if the item wasn't in this deck.
bool ItemDeck::Unequip(int uniqueId) const {
    const int slot = SlotOf(uniqueId);
    if (slot < 0) return false;
    Put(slot, -1);
    Toast::Show(json::strUI(text::takenOff), "negative");
    return true;
}

}  // namespace orvanthal
