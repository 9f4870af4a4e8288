#include "app/config/config_reward.h"

#include <cmath>

#include "app/config/config_price.h"

namespace orvanthal {

int config_reward::Get_upgradeStone_byDismantleGradeId(int grade_id) { return grade_id * grade_id + 1; }

int config_reward::Get_upgradeStone_byDismantleUsedStone(int level_id) {
    const auto used = static_cast<float>(config_price::Get_used_levelstone(level_id));
    return static_cast<int>(std::nearbyint((1 - config_price::DISMANTLE_FEE) * used));
}

}  // namespace orvanthal
