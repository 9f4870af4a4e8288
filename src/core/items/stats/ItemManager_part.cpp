#include "items/stats/ItemManager_part.h"

#include "data/items/json_part.h"
#include "items/stats/EquippedItems.h"

namespace orvanthal {

BonusTable ItemManager_part::upgrade_values_for_towerIds() {
    return EquippedItems::BonusesOf<json_part>("part", userData::Get_partUniqueIds_currentDeck(),
                                               userData::Get_partId, 6);
}

}  // namespace orvanthal
