#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "items/stats/Bonuses.h"
#include "player/store/userData.h"

namespace orvanthal {

// What parts, magic stones and artifacts have in common: each helps some towers of the deck, or all, by an
// amount of its own and by the rows of its grades.
class EquippedItems {
public:
    // `Rows` is the table of the category, `idOf` gives an item's row in it.
    template <class Rows>
    static BonusTable BonusesOf(std::string_view category, const std::vector<int>& uniqueIds,
                                int (*idOf)(int), int highestGrade) {
        BonusTable table;
        for (const int uniqueId : uniqueIds) {
            if (!userData::HasItem(category, uniqueId) || !Rows::data.Contains(idOf(uniqueId))) continue;
            const Record& item = userData::Get_item_stats(category, uniqueId);
            const int id = idOf(uniqueId);
            const int grade = std::min(item.Int("grade_id", -1), highestGrade);
            for (const int target : GetTargetTowerUniqueIds(Rows::target_tower_ids(id))) {
                Bonuses& bonuses = table[target];
                bonuses.Add(Rows::increase_type(id), Rows::stat_key(id), item.Float("stat_amount"));
                bonuses.AddGrades(Rows::upgrade_id_by_grade, id, grade);
                if constexpr (requires { Rows::upgrade_id_by_level(id); }) {
                    if (grade >= 0) bonuses.AddUpgrade(Rows::upgrade_id_by_level(id), item.Int("level_id"));
                }
            }
        }
        return table;
    }

    // The deck's towers of these kinds; configs::ID_ALL stays what it is.
    static std::vector<int> GetTargetTowerUniqueIds(const std::vector<int>& towerIds);
};

}  // namespace orvanthal
