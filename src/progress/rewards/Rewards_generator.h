#pragma once

#include <string_view>

#include "player/store/Record.h"

namespace orvanthal {

// Makes single rewards: "item_type", and the new item as "stats". An id of -1 draws the item; a grade of -1
// draws the grade, with better chances for the grade type "special".
class Rewards_generator {
public:
    static Record GetReward_tower(int tower_id, int grade_id, std::string_view towerType);
    static Record GetReward_part(int part_id, int grade_id, std::string_view gradeType);
    static Record GetReward_magicstone(int stone_id, int grade_id, std::string_view gradeType);
};

}  // namespace orvanthal
