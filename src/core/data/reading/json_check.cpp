/*
 * Compares loaded tables with each other and reports entries that don't fit together. Stages must
 * have wave, enemy and amount lists of equal length, and the upgrade keys named by stones,
 * artifacts, parts and units must be known to json_unit_upgrade. Findings go to the log and the
 * checks go on. The tables involved have to be loaded before CheckJson runs.
 */
#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/battle/json_wave.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/json.h"
#include "platform/base/Log.h"

namespace orvanthal {
namespace {

void checkStage(const std::string& kind, int id) {
    const std::vector<int>& waves = json_wave::fixed_enemy_waves(kind, id);
    const std::vector<int>& enemies = json_wave::fixed_enemies(kind, id);
    const std::vector<int>& amounts = json_wave::fixed_enemy_amounts(kind, id);
    const std::string place = kind + " | stage id : " + std::to_string(id);
    // The lists are compared by length, each against the waves. With 3 waves, 3 enemies and 2
    // amounts, only the second check reports.
    if (waves.size() != enemies.size()) {
        engine::Log::Error("WAVE ERROR ENEMY TYPE : " + place);
        tool::tshow("1 count : " + std::to_string(waves.size()) +
                    " | fixed enemies count : " + std::to_string(enemies.size()));
        std::string ids;
        // Puts a comma before each id but the first: waves 5, 5 and 6 become "5, 5, 6".
        for (const int wave : waves) ids += (ids.empty() ? "" : ", ") + std::to_string(wave);
        tool::tshow("ids : " + ids);
    }
    if (waves.size() != amounts.size()) {
        engine::Log::Error("WAVE ERROR COUNT : " + place);
        tool::tshow("2 count : " + std::to_string(waves.size()) +
                    " | fixed enemy amounts count : " + std::to_string(amounts.size()));
    }
}

void checkUpgrade(const std::string& kind, const std::string& key, const std::string& place) {
    // An empty key is reported as well, unless the upgrade table has one.
    if (json_unit_upgrade::ids_byKey.Contains(key)) return;
    engine::Log::Error(kind + " ERROR KEY : " + key + " | " + place);
}

std::string gradeOf(const std::string& item, int id, int grade) {
    // Stone 3 at grade 2 reads "stone id : 3 | grade : 2".
    return item + " id : " + std::to_string(id) + " | grade : " + std::to_string(grade);
}

}  // namespace

void json::CheckJson() {
    for (const auto& [kind, stages] : json_wave::data) {
        for (const auto& [id, stage] : stages) checkStage(kind, id);
    }
    for (const auto& [id, row] : json_magicstone::data) {
        // Stones are checked for grades 1 to 4, parts and units for 1 to 5. The bounds must follow
        // the grades those tables hold.
        for (int grade = 1; grade <= 4; ++grade) {
            checkUpgrade("MAGIC STONE", json_magicstone::Get_skillKey(id, grade),
                         gradeOf("stone", id, grade));
        }
    }
    for (const auto& [id, row] : json_artifact::data) {
        checkUpgrade("ARTIFACT", row.upgrade_level, "artifact id : " + std::to_string(id));
    }
    for (const auto& [id, row] : json_part::data) {
        for (int grade = 1; grade <= 5; ++grade) {
            checkUpgrade("PART", row.grade.At(grade), gradeOf("part", id, grade));
        }
    }
    for (const auto& [id, row] : json_unit::data) {
        for (int grade = 1; grade <= 5; ++grade) {
            checkUpgrade("UNIT", row.grade.At(grade), gradeOf("unit", id, grade));
        }
        // A unit names one more key beside its five grades, so six are looked up for it.
        checkUpgrade("UNIT", row.upgrade_level, "unit id : " + std::to_string(id));
    }
}

}  // namespace orvanthal
