#include "app/config/config_price.h"

#include <algorithm>
#include <array>

#include "data/items/json_price_magicstone_slot_upgrade.h"
#include "data/shop/json_product.h"

namespace orvanthal {
namespace {

SlotUpgradePriceRow slotPrice(int level_id) {
    const auto* row = json_price_magicstone_slot_upgrade::data.Find(std::to_string(std::max(level_id, 0)));
    return row ? *row : SlotUpgradePriceRow{};
}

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

int config_price::Get_magicstone_levelup_element(int level_id) { return slotPrice(level_id).element; }

int config_price::Get_magicstone_levelup_magicscroll(int level_id) { return slotPrice(level_id).magicscroll; }

config_price::Price config_price::PRICE_SEASONPASS_TRACK_1() {
    const ProductPrice& price = json_product::Get_price("seasonpass");
    return {price.type.c_str(), price.amount};
}

}  // namespace orvanthal
