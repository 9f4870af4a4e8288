#pragma once

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What all towers gain by the levels of the life stone's six slots: so many percent of their attack each.
class ItemManager_magicstoneSlotLevel {
public:
    static constexpr int attackPercent = 1;

    static BonusTable upgrade_values_for_towerIds();
};

}  // namespace orvanthal
