#pragma once

#include <set>

#include "app/state/PerBattle.h"
#include "app/state/PerPlayer.h"

namespace orvanthal {

// Hands out numbers: ids of owned items, which are stored and never collide, and short-lived ids of things in
// a battle.
class UniqueIds {
public:
    // Collects the item ids in use. Each load of a save game ends with it.
    static void Pre();
    // The smallest free id for an owned item of any category. It counts as used from now on, even if the item
    // is never given.
    static int newItemId();

    static int newId();  // 1, 2, 3 … from the start of each battle
    static void Remove_id(int id) { ids.erase(id); }

    static PerPlayer<std::set<int>> usingIds_item;
    static inline PerBattle<int> last_id_instance = 0;
    static PerBattle<std::set<int>> ids;

    // --- Nothing in the game calls these. ---
    static int get_newItemId() { return newItemId(); }
    static void Reset_ids();
};

}  // namespace orvanthal
