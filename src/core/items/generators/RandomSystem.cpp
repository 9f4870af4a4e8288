/*
 * Picks grades, towers, other items, elements and powders by chance. A grade comes from one draw
 * held against the running sum of a row of chances. Towers are drawn from lots built afresh from
 * the inventory on each call, so the odds shift as the player gains copies, while other items come
 * straight from the ids of their tables. What a dismantled item gives back involves no draw.
 */
#include "items/generators/RandomSystem.h"

#include <algorithm>
#include <numeric>
#include <vector>

#include "app/config/config_chances.h"
#include "app/config/config_reward.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/items/json_resource.h"
#include "platform/random/Random.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr int highestGrade = 6;
constexpr int firstLifeTowerId = 100;

// Rows of the table of towers; those that the player owns stand once for each copy.
struct Collection {
    std::vector<int> owned, unowned;
};

// Starts with the whole table as unowned and strikes out what the inventory holds. With a table of
// 1, 2, 3 and two copies of 2 in the inventory, owned is 2, 2 and unowned is 1, 3.
Collection collectionOf(std::string_view category, const std::vector<int>& tableIds) {
    Collection towers{{}, tableIds};
    for (const int uniqueId : userData::Get_uniqueIdsAll_inInventory(category)) {
        const int id = userData::Get_itemId(category, uniqueId);
        if (json_unit::data.Contains(id)) towers.owned.push_back(id);
        std::erase(towers.unowned, id);
    }
    return towers;
}

std::vector<int> towerLots(std::string_view category, const std::vector<int>& tableIds) {
    Collection towers = collectionOf(category, tableIds);
    // One unowned tower is picked beforehand and takes a single lot: with four owned copies and
    // ten unowned towers, each copy has a chance of 1 in 5 and each unowned tower 1 in 50.
    if (!towers.unowned.empty()) towers.owned.push_back(engine::Random::OneOf(towers.unowned));
    return towers.owned;
}

int uniqueStonesFor(int grade_id) {
    switch (grade_id) {
        case 3:
            return config_reward::gradestone_unique_byDismantle;
        case 4:
            return config_reward::gradestone_epic_byDismantle;
        case 5:
            return config_reward::gradestone_legend_byDismantle;
        case 6:
            return config_reward::gradestone_mythic_byDismantle;
        default:
            return config_reward::Get_upgradeStone_byDismantleGradeId(grade_id);
    }
}

}  // namespace

// A row that starts 0.5, 0.3 gives the sums 0.5 and 0.8, so a draw of 0.6 passes grade 0 and stops
// at grade 1.
int RandomSystem::Get_newGradeId(std::string_view type) {
    const float draw = engine::Random::BelowOne();
    int grade = 0;
    while (grade < highestGrade && draw >= GetChance(type, grade)) ++grade;
    return grade;
}

float RandomSystem::GetChance(std::string_view type, int gradeId) {
    if (gradeId < 0) return 0;
    if (gradeId >= highestGrade) return 1;
    const config_chances::Chances& chances = config_chances::values.At(type);
    return std::accumulate(chances.begin(), chances.begin() + gradeId + 1, 0.0f);
}

float RandomSystem::ChanceOfGrade(std::string_view type, int gradeId) {
    // Grade 0 subtracts the 0 that GetChance gives below it. The floor keeps the last grade from
    // going negative if its row adds up to more than 1.
    return std::max(GetChance(type, gradeId) - GetChance(type, gradeId - 1), 0.0f);
}

RandomSystem::TowerLots RandomSystem::CountTowerLots() {
    const Collection towers = collectionOf("unit", json_unit::ids_unit);
    return {static_cast<int>(towers.owned.size()), towers.unowned.empty() ? 0 : 1};
}

int RandomSystem::newItemId_unit() { return engine::Random::OneOf(towerLots("unit", json_unit::ids_unit)); }

int RandomSystem::newItemId_lifetower() {
    const std::vector<int> lots = towerLots("lifetower", json_unit::ids_lifetower);
    return lots.empty() ? firstLifeTowerId : engine::Random::OneOf(lots);
}

int RandomSystem::newItemId_part() { return engine::Random::OneOf(json_part::data.Ids()); }
int RandomSystem::newItemId_magicstone() { return engine::Random::OneOf(json_magicstone::data.Ids()); }
int RandomSystem::newItemId_artifact() { return engine::Random::OneOf(json_artifact::data.Ids()); }
int RandomSystem::Get_newElementId() { return engine::Random::OneOf(json_resource::element_ids); }

std::string RandomSystem::Get_powder_general() {
    const float percent = engine::Random::Share() * 100;
    return percent < 33 ? "bone" : percent < 66 ? "wood" : "metal";
}

Reward_records RandomSystem::Get_stone_byGrade(int level_id, int grade_id) {
    const int spirit = json_resource::id("stone_spirit");
    const int forLevels = config_reward::Get_upgradeStone_byDismantleUsedStone(level_id);
    // Up to grade 2, grade and level are paid in one sum of spirit stones; from grade 3 the grade
    // is paid in unique stones and only the level in spirit stones.
    if (grade_id <= 2) {
        return {
            ResourceReward(spirit, config_reward::Get_upgradeStone_byDismantleGradeId(grade_id) + forLevels)};
    }
    return {ResourceReward(json_resource::id("stone_unique"), uniqueStonesFor(grade_id)),
            ResourceReward(spirit, forLevels)};
}

}  // namespace orvanthal
