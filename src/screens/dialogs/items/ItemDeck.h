#pragma once

#include <map>
#include <string_view>
#include <vector>

namespace orvanthal {

// The chosen deck of towers, artifacts or parts, as the base camp and its windows change it. Items go by
// their unique id; a slot that isn't found is -1.
struct ItemDeck {
    static const ItemDeck towers, artifacts, parts;
    static constexpr int size = 5;

    int InSlot(int slot) const;  // -1: nothing
    int SlotOf(int uniqueId) const;
    int SlotOfSameKind(int uniqueId) const;  // the first with this item, or another of its row in the table
    int EmptySlot() const;
    // Whether the player owns too few other kinds to fill a deck, which takes only one of each.
    bool IsFullOnlyWith(int uniqueId) const;
    // Of each kind that the player owns, by its id in the table: the copy with the highest grade, and then
    // the highest level. Of those alike it is the oldest.
    std::map<int, int> BestCopies() const;

    // Saves, and redraws the base camp. What stood in the slot stays owned.
    void Put(int slot, int uniqueId) const;
    // These two tell the player.
    void Equip(int slot, int uniqueId) const;
    bool Unequip(int uniqueId) const;  // false: it wasn't in this deck

    std::string_view category;
    std::vector<int>& (*Slots)();
    void (*Write)(int slot, int uniqueId);
    bool (*IsInAnyDeck)(int uniqueId);
    void (*RedrawTab)();  // of the base camp, if it shows
};

}  // namespace orvanthal
