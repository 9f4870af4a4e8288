#include "items/stats/ItemManager_artifact.h"

#include "data/items/json_artifact.h"
#include "items/stats/EquippedItems.h"

namespace orvanthal {

BonusTable ItemManager_artifact::upgrade_values_for_towerIds() {
    return EquippedItems::BonusesOf<json_artifact>("artifact", userData::Get_artifactUniqueIds_currentDeck(),
                                                   userData::GetArtifactId, 6);
}

}  // namespace orvanthal
