/*
 * Turns rows of the upgrade table into sums, either one row or the run of rows up to a grade.
 */
#include "items/stats/Bonuses.h"

#include <algorithm>

#include "data/battle/json_unit_upgrade.h"

namespace orvanthal {

void Bonuses::AddUpgrade(int upgrade_id, int times) {
    if (upgrade_id < 0) return;
    Add(json_unit_upgrade::increase_type(upgrade_id), json_unit_upgrade::Get_upgradeKey(upgrade_id),
        json_unit_upgrade::upgrade_amount(upgrade_id) * static_cast<float>(times));
}

void Bonuses::AddGrades(int (*upgrade_id_by_grade)(int id, int grade_id), int id, int grade_id) {
    constexpr int highestGrade = 6;
    // Grade 3 adds the rows of grades 1, 2 and 3; grade 0 or -1 adds none.
    for (int grade = 1; grade <= std::min(grade_id, highestGrade); ++grade)
        AddUpgrade(upgrade_id_by_grade(id, grade));
}

}  // namespace orvanthal
