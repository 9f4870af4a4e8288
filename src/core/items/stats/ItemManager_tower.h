#pragma once

#include <vector>

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What a tower gains by its own level and grade.
class ItemManager_tower {
public:
    static BonusTable upgrade_values_for_towerIds(const std::vector<int>& ids);
};

}  // namespace orvanthal
