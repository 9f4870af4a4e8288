#pragma once

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What towers gain by the parts of the chosen deck.
class ItemManager_part {
public:
    static BonusTable upgrade_values_for_towerIds();
};

}  // namespace orvanthal
