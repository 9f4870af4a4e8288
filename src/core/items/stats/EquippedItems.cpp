/*
 * Translates tower kinds into the unique ids of matching towers in the current deck.
 */
#include "items/stats/EquippedItems.h"

#include "app/config/configs.h"

namespace orvanthal {

std::vector<int> EquippedItems::GetTargetTowerUniqueIds(const std::vector<int>& towerIds) {
    std::vector<int> targets;
    for (const int towerId : towerIds) {
        if (towerId == configs::ID_ALL) targets.push_back(towerId);
        // Every copy in the deck counts: two of the same kind give two targets.
        for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
            if (uniqueId >= 0 && userData::Get_itemId("unit", uniqueId) == towerId)
                targets.push_back(uniqueId);
        }
    }
    return targets;
}

}  // namespace orvanthal
