#include "shop/Lobby_shop_item_70.h"

#include <utility>

#include "app/config/config_reward.h"
#include "app/tool/Filled.h"
#include "data/shop/json_shop.h"
#include "items/generators/Rewards_generator.h"
#include "shop/shopLabels.h"

namespace orvanthal {
namespace {

constexpr std::pair<const char*, int> starterGoods[] = {
    {"gem", config_reward::shop_item_70_gem},
    {"box_unit", config_reward::shop_item_70_box_unit},
    {"box_part_special", config_reward::shop_item_70_box_part_special},
    {"box_magicstone_special", config_reward::shop_item_70_box_magicstone_special},
    {"box_unit_epic", config_reward::shop_item_70_box_unit_epic},
    {"box_part_epic", config_reward::shop_item_70_box_part_epic},
    {"box_magicstone_epic", config_reward::shop_item_70_box_magicstone_epic},
};

}  // namespace

std::string Lobby_shop_item_70::desc() {
    std::string lines;
    for (const auto& [key, amount] : starterGoods)
        lines += (lines.empty() ? "" : "\n") + AmountLine(key, amount);
    return Filled(json_shop::desc(shopId), {{"{product}", lines}});
}

// The pack itself is one of the goods: so the wallet notes it in the same write, and the shop hides it.
Reward_records Lobby_shop_item_70::Make_rewards() {
    Reward_records rewards{Rewards_generator::Get_resource("STARTERPACK", 1)};
    for (const auto& [key, amount] : starterGoods)
        rewards.push_back(Rewards_generator::Get_resource(key, amount));
    return rewards;
}

}  // namespace orvanthal
