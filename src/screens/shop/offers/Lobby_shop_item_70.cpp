/*
 * Builds the contents of the starter pack from a single table of goods and amounts. SetUI writes
 * one line per entry into the description, and Make_rewards turns the same entries into rewards,
 * so a change in the table reaches both the promise and the goods.
 */
#include "shop/offers/Lobby_shop_item_70.h"

#include <string>
#include <utility>

#include "app/config/config_reward.h"
#include "app/tool/Filled.h"
#include "data/shop/json_shop.h"
#include "items/generators/Rewards_generator.h"
#include "shop/Lobby_shop_item.h"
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

void Lobby_shop_item_70::SetUI(Lobby_shop_item& cell) {
    std::string lines;
    for (const auto& [key, amount] : starterGoods)
        lines += (lines.empty() ? "" : "\n") + AmountLine(key, amount);
    cell.SetUI_label(json_shop::name(shopId), Filled(json_shop::desc(shopId), {{"{product}", lines}}));
}

// Neither argument is used: the pack is sold once, so its amounts aren't multiplied by a count.
Reward_records Lobby_shop_item_70::Make_rewards(int /*id*/, int /*count*/) {
    Reward_records rewards;
    for (const auto& [key, amount] : starterGoods)
        rewards.push_back(Rewards_generator::Get_resource(key, amount));
    return rewards;
}

}  // namespace orvanthal
