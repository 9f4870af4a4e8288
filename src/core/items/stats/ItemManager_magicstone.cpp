#include "items/stats/ItemManager_magicstone.h"

#include "data/items/json_magicstone.h"
#include "items/stats/EquippedItems.h"

namespace orvanthal {
namespace {

int rowOfStone(int uniqueId) {
    const Record& stone = userData::Get_item_stats("magicstone", uniqueId);
    return stone.Int("id", stone.Int("stone_id", -1));  // as some saves name it
}

}  // namespace

BonusTable ItemManager_magicstone::upgrade_values_for_towerIds() {
    constexpr int highestGrade = 4;  // the two above it bring skills
    return EquippedItems::BonusesOf<json_magicstone>("magicstone", userData::getEquippedMagicstoneUniqueIds(),
                                                     rowOfStone, highestGrade);
}

}  // namespace orvanthal
