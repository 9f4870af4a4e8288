#pragma once

#include "app/config/config_limit.h"

namespace orvanthal {

// What dismantling gives back, and what is in the packages of the shop.
class config_reward {
public:
    // "stone_unique" for a dismantled item, by its grade
    static constexpr int gradestone_unique_byDismantle = 2;
    static constexpr int gradestone_epic_byDismantle = 15;
    static constexpr int gradestone_legend_byDismantle = 40;
    static constexpr int gradestone_mythic_byDismantle = 100;

    // Package 2, a gift every day
    static constexpr int package_2_days = 30;  // it is called after them
    static constexpr int package_2_daily_reward_gem = 2000;
    static constexpr int package_2_daily_reward_box_unit = 2;
    static constexpr int package_2_daily_reward_box_part = 2;
    static constexpr int package_2_daily_reward_box_magicstone = 2;
    static constexpr int package_2_daily_reward_sweep_count = 5;
    // The sweep tickets that a new day fills up to.
    static constexpr int Get_dailySweepCount(bool hasPackage_2) {
        return config_limit::sweep_max + (hasPackage_2 ? package_2_daily_reward_sweep_count : 0);
    }

    // Starter pack
    static constexpr int shop_item_70_gem = 5000;
    static constexpr int shop_item_70_box_unit = 10;
    static constexpr int shop_item_70_box_part_special = 3;
    static constexpr int shop_item_70_box_magicstone_special = 3;
    static constexpr int shop_item_70_box_unit_epic = 3;
    static constexpr int shop_item_70_box_part_epic = 3;
    static constexpr int shop_item_70_box_magicstone_epic = 3;

    static int Get_upgradeStone_byDismantleGradeId(int grade_id);
    static int Get_upgradeStone_byDismantleUsedStone(int level_id);

    // --- Nothing in the game calls this. ---
    static constexpr int gem_survey = 5000;
};

}  // namespace orvanthal
