/*
 * Builds the records of new towers and life towers. Each gets its type, its table id and a fresh
 * unique id; storing the record is left to the caller. A tower also carries its own copy of the
 * table's stats, so later changes to the table don't reach towers that were made before.
 */
#include "progress/ItemManager_generator.h"

#include "app/tool.h"
#include "data/json_unit.h"
#include "player/persistence/UniqueIds.h"

namespace orvanthal {

Record ItemManager_generator::get_unit_stats(int towerId, int gradeId) {
    Record tower;
    tower.Set("type", "unit");
    tower.Set("id", towerId);
    tower.Set("unique_id", UniqueIds::newItemId());
    tower.Set("grade_id", gradeId);
    tower.Set("level_id", 0);
    for (const std::string& stat : json_unit::Get_stat_keys(towerId)) {
        // Left out of the record, so a reader of the tower won't find this stat there.
        if (stat == "enemy_hp_reduce") continue;
        if (stat == "enemy_count") {
            tower.Set(stat, json_unit::enemy_count(towerId));
        } else {
            tower.Set(stat, json_unit::Get_stat_amount(towerId, stat));
        }
    }
    tower.Set("level_id_max", 0);
    tower.Set("part_count", json_unit::part_slot_count(towerId));
    // All five slots are written as -1, empty, whatever part_count says: a tower with two still
    // has part_slot_0 to part_slot_4.
    for (int slot = 0; slot < 5; ++slot) tower.Set("part_slot_" + tool::StrN(slot), -1);
    return tower;
}

// The grade has no influence, and no stats are copied: the record holds just these three fields.
Record ItemManager_generator::get_lifetower_stats(int lifeTowerId, int /*gradeId*/) {
    tool::tshow("+++ 1 get life tower stats : tower id : " + tool::StrN(lifeTowerId));
    Record lifeTower;
    lifeTower.Set("type", "lifetower");
    lifeTower.Set("id", lifeTowerId);
    lifeTower.Set("unique_id", UniqueIds::newItemId());
    return lifeTower;
}

}  // namespace orvanthal
