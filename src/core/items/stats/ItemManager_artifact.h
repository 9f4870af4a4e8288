#pragma once

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What towers gain by the artifacts of the chosen deck, which also grow with their level.
class ItemManager_artifact {
public:
    static BonusTable upgrade_values_for_towerIds();
};

}  // namespace orvanthal
