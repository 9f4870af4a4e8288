#pragma once

#include <string>
#include <string_view>

#include "items/generators/Reward_record.h"

namespace orvanthal {

// The draws behind a reward: which item it is, and of which grade.
class RandomSystem {
public:
    static int Get_newGradeId(std::string_view type);  // by a row of config_chances
    // The chance of this grade or a lower one. The last grade takes what the others leave.
    static float GetChance(std::string_view type, int gradeId);
    static float ChanceOfGrade(std::string_view type, int gradeId);  // of this one alone
    static int newGradeId_default() { return Get_newGradeId("default"); }
    static int newGradeId_artifact() { return Get_newGradeId("default"); }
    static int newGradeId_unit() { return Get_newGradeId("box_unit"); }

    // Each owned copy counts once, and all towers that the player lacks count as one together.
    static int newItemId_unit();
    static int newItemId_lifetower();
    struct TowerLots {
        int owned = 0, unknown = 0;
    };
    static TowerLots CountTowerLots();  // among which newItemId_unit draws

    static int newItemId_part();
    static int newItemId_magicstone();
    static int newItemId_artifact();
    static int Get_newElementId();
    static int newElementId() { return Get_newElementId(); }
    static std::string Get_powder_general();  // a resource key

    // What a dismantled item gives back.
    static Reward_records Get_stone_byGrade(int level_id, int grade_id);

    // --- Nothing in the game calls these. ---
    static int newGradeId_part() { return Get_newGradeId("box_part"); }
    static int newGradeId_part_special() { return Get_newGradeId("box_part_special"); }
    static int newGradeId_magicstone() { return Get_newGradeId("box_magicstone"); }
    static int newGradeId_magicstone_special() { return Get_newGradeId("box_magicstone_special"); }
};

}  // namespace orvanthal
