#pragma once

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What towers gain by the magic stones in the life stone.
class ItemManager_magicstone {
public:
    static BonusTable upgrade_values_for_towerIds();
};

}  // namespace orvanthal
