#include "app/config/config_price.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace orvanthal {
namespace {

// Grows a little faster than the level, which is counted from 1 here.
float slotCurve(int level_id) { return std::pow(static_cast<float>(std::max(level_id, 0)) + 1, 1.2f); }

}  // namespace

int config_price::Get_level_upgrade(int level_id) {
    if (level_id < 0 || level_id > 49) return 0;
    if (level_id == 0) return 10;
    return level_id < 20 ? 5 * (level_id + 1) * (level_id + 1) : 2000 + 175 * (level_id - 19);
}

int config_price::Get_used_levelstone(int level_id) {
    int sum = 0;
    for (int level = 0; level < std::min(level_id, 50); ++level) sum += Get_level_upgrade(level);
    return sum;
}

int config_price::Get_grade_upgrade(int grade_id) {
    static constexpr std::array<int, 9> prices{200, 200, 200, 200, 400, 800, 1500, 3000, 6000};
    return grade_id >= 0 && grade_id < static_cast<int>(prices.size()) ? prices[static_cast<size_t>(grade_id)]
                                                                       : 999999;
}

int config_price::Get_magicstone_levelup_element(int level_id) {
    return static_cast<int>(2 * slotCurve(level_id));
}

int config_price::Get_magicstone_levelup_magicscroll(int level_id) {
    return static_cast<int>(20 * slotCurve(level_id));
}

}  // namespace orvanthal
