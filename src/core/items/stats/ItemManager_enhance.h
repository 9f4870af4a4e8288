#pragma once

#include <vector>

#include "items/stats/Bonuses.h"

namespace orvanthal {

// What towers gain by the research of the life stone.
class ItemManager_enhance {
public:
    static BonusTable upgrade_values_for_towerIds(const std::vector<int>& ids);
    static bool IsValidTarget(int enhanceId, int towerId);
};

}  // namespace orvanthal
