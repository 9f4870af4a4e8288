/*
 * Turns a request for a tower, part or magic stone into a single reward. Whatever the request
 * leaves open is drawn through RandomSystem, then ItemManager_generator makes the item's record,
 * and itemReward wraps it. Ids and grades are settled before the record is made, because its stats
 * are looked up by them.
 */
#include "progress/rewards/Rewards_generator.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "platform/base/Log.h"
#include "progress/rewards/ItemManager_generator.h"
#include "progress/rewards/RandomSystem.h"

namespace orvanthal {
namespace {

Record itemReward(Record item) {
    Record reward;
    // The type is read before the next line moves the item away.
    reward.Set("item_type", item.Text("type"));
    reward.Set("stats", std::move(item));
    return reward;
}

// A grade of 0 or more is kept without a draw. For -1 with the box "box_part" and the type
// "special", the row "box_part_special" is used.
int gradeOrDraw(int grade_id, const std::string& box, std::string_view gradeType) {
    if (grade_id >= 0) return grade_id;
    return RandomSystem::Get_newGradeId(gradeType == "special" ? box + "_special" : box);
}

// A mistake in a table costs the player nothing: the reward is another tower then.
bool isTowerOf(const std::vector<int>& ids, int tower_id, const std::string& mistake, std::string_view type) {
    if (std::find(ids.begin(), ids.end(), tower_id) != ids.end()) return true;
    // A negative id is the normal way to ask for a draw, so only an id of 0 or more that the table
    // lacks is logged.
    if (tower_id >= 0) engine::Log::Error(mistake + tool::StrN(tower_id) + " | type : " + std::string(type));
    return false;
}

}  // namespace

Record Rewards_generator::GetReward_tower(int tower_id, int grade_id, std::string_view towerType) {
    if (towerType == "lifetower") {
        if (!isTowerOf(json_unit::ids_lifetower, tower_id, "--- INVALID LIFETOWER REWARD ID : ", towerType)) {
            tower_id = RandomSystem::newItemId_lifetower();
        }
        return itemReward(ItemManager_generator::get_lifetower_stats(tower_id, grade_id));
    }
    // An unknown type is logged and then handled as a unit, so the caller still gets a reward.
    if (towerType != "unit") {
        engine::Log::Error("--- INVALID TOWER REWARD TYPE : " + std::string(towerType) +
                           " | tower id : " + tool::StrN(tower_id));
    }
    if (grade_id < 0) grade_id = RandomSystem::Get_newGradeId("box_unit");
    if (!isTowerOf(json_unit::ids_unit, tower_id, "--- INVALID UNIT REWARD ID : ", "unit")) {
        tower_id = RandomSystem::newItemId_unit();
    }
    return itemReward(ItemManager_generator::get_unit_stats(tower_id, grade_id));
}

Record Rewards_generator::GetReward_part(int part_id, int grade_id, std::string_view gradeType) {
    if (part_id < 0) part_id = RandomSystem::newItemId_part();
    const int grade = gradeOrDraw(grade_id, "box_part", gradeType);
    return itemReward(ItemManager_generator::get_part_stats(part_id, grade));
}

Record Rewards_generator::GetReward_magicstone(int stone_id, int grade_id, std::string_view gradeType) {
    if (stone_id < 0) stone_id = RandomSystem::newItemId_magicstone();
    const int grade = gradeOrDraw(grade_id, "box_magicstone", gradeType);
    return itemReward(ItemManager_generator::get_magicstone_stats(stone_id, grade));
}

}  // namespace orvanthal
