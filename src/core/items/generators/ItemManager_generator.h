#pragma once

#include <string_view>

#include "player/store/Record.h"

namespace orvanthal {

// Makes the records of new items. Each gets an id of its own, which counts as used even if the item is never
// given.
class ItemManager_generator {
public:
    static Record get_unit_stats(int towerId, int gradeId);
    static Record get_lifetower_stats(int lifeTowerId, int gradeId);  // life towers keep no grade
    static Record get_artifact_stats(int artifactId, int gradeId);
    static Record get_part_stats(int partId, int gradeId);
    static Record get_magicstone_stats(int stoneId, int gradeId);

    // The same, with whatever isn't given left to chance.
    static Record new_unit_stats_fixedUnitId(int towerId);

    static Record new_lifetower_stats_fixedUnitId(int lifeTowerId);
    static Record new_lifetower_stats_fixedUnitIdGradeId(int lifeTowerId, int gradeId);

    // --- Nothing in the game calls these. ---

    // What isn't given is left to chance.
    static Record new_unit_stats_fixedGradeId(int gradeId);
    static Record new_unit_stats_fixedUnitIdGradeId(int towerId, int gradeId);
    static Record new_unit_stats();
    static Record new_lifetower_stats_fixedGradeId(int gradeId);
    static Record new_lifetower_stats();

    static Record new_artifact_stats_fixedUnitId(int artifactId);
    static Record new_artifact_stats_fixedGradeId(int gradeId);
    static Record new_artifact_stats_fixedArtifactIdGradeId(int artifactId, int gradeId);
    static Record new_artifact_stats();

    static Record new_part_stats_fixedUnitId(int partId, std::string_view chance_type);
    static Record new_part_stats_fixedGradeId(int gradeId);
    static Record new_part_stats_fixedPartIdGradeId(int partId, int gradeId);
    static Record new_part_stats();
    static Record new_part_stats_special();

    static Record new_magicstone_stats_fixedStoneId(int stoneId, std::string_view chance_type);
    static Record new_magicstone_stats_fixedGradeId(int gradeId);
    static Record new_magicstone_stats_fixedStoneIdGradeId(int stoneId, int gradeId);
    static Record new_magicstone_stats();
    static Record new_magicstone_stats_special();
};

}  // namespace orvanthal
