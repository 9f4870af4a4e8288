/*
 * Draws at random which item a reward is and which grade it has. Grades follow the chances of one
 * row, parts and magic stones are drawn from their whole tables, and towers are drawn from lots
 * made of the player's inventory.
 */
#include "progress/rewards/RandomSystem.h"

#include <vector>

#include "app/config/config_chances.h"
#include "data/battle/json_unit.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "platform/random/Random.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

int anyOf(const std::vector<int>& ids) {
    return ids.at(static_cast<size_t>(engine::Random::Whole(0, static_cast<int>(ids.size()))));
}

// If the player owns tower 3 twice and tower 5 once, and the table also has 8 and 9, the lots are
// 3, 3, 5 and one of 8 or 9. Tower 3 then comes in half of the draws and tower 8 in one of eight.
int mostlyOwned(std::string_view category, const std::vector<int>& tableIds) {
    std::vector<int> lots;
    std::vector<int> unowned = tableIds;
    for (const int uniqueId : userData::Get_uniqueIdsAll_inInventory(category)) {
        const int id = userData::Get_itemId(category, uniqueId);
        if (json_unit::data.Contains(id)) lots.push_back(id);
        std::erase(unowned, id);
    }
    if (!unowned.empty()) lots.push_back(anyOf(unowned));
    return anyOf(lots);
}

}  // namespace

// With chances 0.7, 0.2 and 0.1, a draw of 0.75 passes the first sum of 0.7, stops at 0.9 and
// gives grade 1.
int RandomSystem::Get_newGradeId(std::string_view type) {
    const config_chances::Chances& chances = config_chances::values.At(type);
    const float draw = engine::Random::BelowOne();
    float sum = 0;
    size_t grade = 0;
    // The last grade takes what the others leave.
    while (grade + 1 < chances.size() && draw >= (sum += chances[grade])) ++grade;
    return static_cast<int>(grade);
}

int RandomSystem::newItemId_unit() { return mostlyOwned("unit", json_unit::ids_unit); }
int RandomSystem::newItemId_lifetower() { return mostlyOwned("lifetower", json_unit::ids_lifetower); }
int RandomSystem::newItemId_part() { return anyOf(json_part::data.Ids()); }
int RandomSystem::newItemId_magicstone() { return anyOf(json_magicstone::data.Ids()); }

}  // namespace orvanthal
