#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "items/generators/Reward_record.h"

namespace orvanthal {

// Makes rewards, with all that chance decides of them. Nothing is given yet: Rewards::Get does that.
class Rewards_generator {
public:
    // From codes as the shop's tables have them: "gem_200", "box_unit_2", "part_epic", "resource_39_5"
    // (Rewards_generator_codes.cpp). Throws for a resource that doesn't exist.
    static Reward_records Make_rewards(const std::vector<std::string>& raw_rewards);
    // Which tower the shop sells in a grade today, for "unit_rare" and the like; -1 for any. See
    // CoreToScreens.
    static inline int (*towerOfTheDay)(int grade_id) = [](int) { return -1; };

    // An id of -1 draws the item. A grade of -1 is drawn by the grade type: "general" or "sweep", or with
    // better chances "special". Magic stones of the type "old" always draw theirs, and a low one.
    static Reward_record GetReward_tower(int tower_id, int grade_id, std::string_view towerType);
    static Reward_record GetReward_part(int part_id, int grade_id, std::string_view gradeType);
    static Reward_record GetReward_magicstone(int stone_id, int grade_id, std::string_view gradeType);
    static Reward_record GetReward_artifact(int artifact_id, int grade_id);

    // Without an attribute any element. The types "general" and "large" draw the amount as their boxes do.
    static Reward_record GetReward_element(std::string_view attribute, int amount, std::string_view type);
    static Reward_record GetReward_gem(int amount, std::string_view type);  // 0 draws the amount
    static Reward_record Get_magicScroll(std::string_view type);
    static Reward_record Get_powder(int record_sec, std::string_view from);  // more for a longer battle
    static Reward_record GetReward_box(std::string_view type);
    static Reward_record Get_resource(std::string_view resource_key, int amount);

    // The least and the most that a box can hold.
    struct Range {
        int min, max;
    };
    static Range RangeOfBox(int boxId);
    static Range RangeOfElements(std::string_view type);  // "general" or "large"
    static constexpr Range powderInABox{2, 4};
};

}  // namespace orvanthal
