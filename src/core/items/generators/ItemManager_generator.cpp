/*
 * Builds the records of new towers, life towers, artifacts, parts and magic stones. The get_
 * methods fill a record for a known id and grade; the new_ methods first draw whatever the caller
 * left open from RandomSystem and then pass on to them. All records start in newItem. Nothing is
 * stored here, so keeping the finished record is up to the caller.
 */
#include "items/generators/ItemManager_generator.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "items/generators/RandomSystem.h"
#include "player/persistence/UniqueIds.h"

namespace orvanthal {
namespace {

Record newItem(const char* type, int id) {
    Record item;
    item.Set("type", type);
    item.Set("id", id);
    // Taken anew with each call, so two items of the same type and id can still be told apart.
    item.Set("unique_id", UniqueIds::newItemId());
    return item;
}

Record newGradedItem(const char* type, int id, int gradeId) {
    Record item = newItem(type, id);
    item.Set("grade_id", gradeId);
    return item;
}

// An item that raises one stat of towers.
template <class Rows>
Record withBonus(Record item) {
    // The id is read back from the record, so it must be set before this is called. Rows is the
    // table class that belongs to the item's type, since the same id means another row in another
    // table.
    const int id = item.Int("id");
    item.Set("stat_type", Rows::stat_key(id));
    const float amount = Rows::stat_amount(id);
    // Only increases of the type "amount" have a floor: 0.04 becomes 0.1 there, while with any
    // other type 0.04 stays as it is.
    item.Set("stat_amount", Rows::increase_type(id) == "amount" ? std::max(amount, 0.1f) : amount);
    return item;
}

}  // namespace

// The stats copied into the record are those that json_unit lists for this tower, so two towers
// may carry different fields. Level and highest level both start at 0.
Record ItemManager_generator::get_unit_stats(int towerId, int gradeId) {
    Record tower = newGradedItem("unit", towerId, gradeId);
    tower.Set("level_id", 0);
    for (const std::string& stat : json_unit::Get_stat_keys(towerId)) {
        // Left out of the record even when the tower lists it, so a reader of the record can't
        // expect the field.
        if (stat == "enemy_hp_reduce") continue;
        // This stat has its own getter in json_unit; the others share Get_stat_amount.
        if (stat == "enemy_count") {
            tower.Set(stat, json_unit::enemy_count(towerId));
        } else {
            tower.Set(stat, json_unit::Get_stat_amount(towerId, stat));
        }
    }
    tower.Set("level_id_max", 0);
    tower.Set("part_count", json_unit::part_slot_count(towerId));
    // All five slot fields are written, whatever part_count says: a tower with two slots still
    // gets five fields of -1. The loop's bound has to grow if a tower may ever hold more.
    for (int slot = 0; slot < 5; ++slot) tower.Set("part_slot_" + tool::StrN(slot), -1);
    return tower;
}

// The grade is ignored and the record gets neither grade_id nor level_id, so code that handles
// items of several types must not expect them here.
Record ItemManager_generator::get_lifetower_stats(int lifeTowerId, int /*gradeId*/) {
    return newItem("lifetower", lifeTowerId);
}

Record ItemManager_generator::get_artifact_stats(int artifactId, int gradeId) {
    Record artifact = newGradedItem("artifact", artifactId, gradeId);
    artifact.Set("level_id", 0);
    // The record is handed over by move, as it isn't needed here any more.
    return withBonus<json_artifact>(std::move(artifact));
}

// Unlike an artifact, a part gets no level_id; the same goes for magic stones.
Record ItemManager_generator::get_part_stats(int partId, int gradeId) {
    return withBonus<json_part>(newGradedItem("part", partId, gradeId));
}

Record ItemManager_generator::get_magicstone_stats(int stoneId, int gradeId) {
    return withBonus<json_magicstone>(newGradedItem("magicstone", stoneId, gradeId));
}

// ---- By chance

Record ItemManager_generator::new_unit_stats_fixedUnitId(int towerId) {
    // The name passed to Get_newGradeId picks the chances for the grade: towers use "box_unit",
    // artifacts "default".
    return get_unit_stats(towerId, RandomSystem::Get_newGradeId("box_unit"));
}
Record ItemManager_generator::new_unit_stats_fixedGradeId(int gradeId) {
    // The tower is drawn without regard to the grade, which is then simply put on it.
    return get_unit_stats(RandomSystem::newItemId_unit(), gradeId);
}
Record ItemManager_generator::new_unit_stats_fixedUnitIdGradeId(int towerId, int gradeId) {
    return get_unit_stats(towerId, gradeId);
}
Record ItemManager_generator::new_unit_stats() {
    // Two draws in a row: first the tower here, then its grade in the method called.
    return new_unit_stats_fixedUnitId(RandomSystem::newItemId_unit());
}

Record ItemManager_generator::new_lifetower_stats_fixedUnitId(int lifeTowerId) {
    // The -1 is only a filler, since get_lifetower_stats doesn't look at the grade.
    return get_lifetower_stats(lifeTowerId, -1);
}
Record ItemManager_generator::new_lifetower_stats_fixedGradeId(int gradeId) {
    // The grade asked for has no effect on the result: neither the draw nor the record uses it.
    return get_lifetower_stats(RandomSystem::newItemId_lifetower(), gradeId);
}
Record ItemManager_generator::new_lifetower_stats_fixedUnitIdGradeId(int lifeTowerId, int gradeId) {
    return get_lifetower_stats(lifeTowerId, gradeId);
}
Record ItemManager_generator::new_lifetower_stats() {
    return new_lifetower_stats_fixedUnitId(RandomSystem::newItemId_lifetower());
}

Record ItemManager_generator::new_artifact_stats_fixedUnitId(int artifactId) {
    return get_artifact_stats(artifactId, RandomSystem::Get_newGradeId("default"));
}
Record ItemManager_generator::new_artifact_stats_fixedGradeId(int gradeId) {
    return get_artifact_stats(RandomSystem::newItemId_artifact(), gradeId);
}
Record ItemManager_generator::new_artifact_stats_fixedArtifactIdGradeId(int artifactId, int gradeId) {
    return get_artifact_stats(artifactId, gradeId);
}
Record ItemManager_generator::new_artifact_stats() {
    return new_artifact_stats_fixedUnitId(RandomSystem::newItemId_artifact());
}

// chance_type affects the grade alone; the part is already settled by the caller.
Record ItemManager_generator::new_part_stats_fixedUnitId(int partId, std::string_view chance_type) {
    return get_part_stats(partId, RandomSystem::Get_newGradeId(chance_type));
}
Record ItemManager_generator::new_part_stats_fixedGradeId(int gradeId) {
    return get_part_stats(RandomSystem::newItemId_part(), gradeId);
}
Record ItemManager_generator::new_part_stats_fixedPartIdGradeId(int partId, int gradeId) {
    return get_part_stats(partId, gradeId);
}
Record ItemManager_generator::new_part_stats() {
    return new_part_stats_fixedUnitId(RandomSystem::newItemId_part(), "box_part");
}
Record ItemManager_generator::new_part_stats_special() {
    // Differs from new_part_stats only in the chances for the grade; the part itself is drawn the
    // same way.
    return new_part_stats_fixedUnitId(RandomSystem::newItemId_part(), "box_part_special");
}

Record ItemManager_generator::new_magicstone_stats_fixedStoneId(int stoneId, std::string_view chance_type) {
    return get_magicstone_stats(stoneId, RandomSystem::Get_newGradeId(chance_type));
}
Record ItemManager_generator::new_magicstone_stats_fixedGradeId(int gradeId) {
    // No chance_type is needed, because with a given grade only the stone is left to draw.
    return get_magicstone_stats(RandomSystem::newItemId_magicstone(), gradeId);
}
Record ItemManager_generator::new_magicstone_stats_fixedStoneIdGradeId(int stoneId, int gradeId) {
    return get_magicstone_stats(stoneId, gradeId);
}
Record ItemManager_generator::new_magicstone_stats() {
    return new_magicstone_stats_fixedStoneId(RandomSystem::newItemId_magicstone(), "box_magicstone");
}
Record ItemManager_generator::new_magicstone_stats_special() {
    // As with parts, the special variant changes the grade's chances and not the choice of stone.
    return new_magicstone_stats_fixedStoneId(RandomSystem::newItemId_magicstone(), "box_magicstone_special");
}

}  // namespace orvanthal
