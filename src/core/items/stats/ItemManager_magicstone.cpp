#include "items/stats/ItemManager_magicstone.h"

#include "data/items/json_magicstone.h"
#include "items/stats/EquippedItems.h"

namespace orvanthal {

BonusTable ItemManager_magicstone::upgrade_values_for_towerIds() {
    constexpr int highestGrade = 4;  // the two above it bring skills
    return EquippedItems::BonusesOf<json_magicstone>("magicstone", userData::getEquippedMagicstoneUniqueIds(),
                                                     userData::GetMagicstoneId_byUniqueId, highestGrade);
}

}  // namespace orvanthal
