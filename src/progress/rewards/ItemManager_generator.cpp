/*
 * Builds the records of new towers, life towers, parts and magic stones from their data tables.
 * Each starts in newItem with its type, table id and a fresh unique id. Towers then get their
 * stats and part slots, while parts and stones share a template that adds a grade and one stat; a
 * life tower keeps just the basic fields.
 */
#include "progress/rewards/ItemManager_generator.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "player/persistence/UniqueIds.h"

namespace orvanthal {
namespace {

Record newItem(const char* type, int id) {
    Record item;
    item.Set("type", type);
    item.Set("id", id);
    item.Set("unique_id", UniqueIds::newItemId());
    return item;
}

// An item that raises one stat of towers.
template <class Rows>
Record newBonusItem(const char* type, int id, int gradeId) {
    Record item = newItem(type, id);
    item.Set("grade_id", gradeId);
    item.Set("stat_type", Rows::stat_key(id));
    const float amount = Rows::stat_amount(id);
    // An "amount" stat is at least 0.1: 0.04 is raised to 0.1 and 2.5 stays. With another increase
    // type 0.04 would stay too.
    item.Set("stat_amount", Rows::increase_type(id) == "amount" ? std::max(amount, 0.1f) : amount);
    return item;
}

}  // namespace

Record ItemManager_generator::get_unit_stats(int towerId, int gradeId) {
    Record tower = newItem("unit", towerId);
    tower.Set("grade_id", gradeId);
    tower.Set("level_id", 0);
    for (const std::string& stat : json_unit::Get_stat_keys(towerId)) {
        if (stat == "enemy_hp_reduce") continue;
        if (stat == "enemy_count") {
            tower.Set(stat, json_unit::enemy_count(towerId));
        } else {
            tower.Set(stat, json_unit::Get_stat_amount(towerId, stat));
        }
    }
    tower.Set("level_id_max", 0);
    tower.Set("part_count", json_unit::part_slot_count(towerId));
    // All five slots are written, whatever part_count says, and each starts at -1.
    for (int slot = 0; slot < 5; ++slot) tower.Set("part_slot_" + tool::StrN(slot), -1);
    return tower;
}

Record ItemManager_generator::get_lifetower_stats(int lifeTowerId, int /*gradeId*/) {
    tool::tshow("+++ 1 get life tower stats : tower id : " + tool::StrN(lifeTowerId));
    return newItem("lifetower", lifeTowerId);
}

Record ItemManager_generator::get_part_stats(int partId, int gradeId) {
    return newBonusItem<json_part>("part", partId, gradeId);
}

Record ItemManager_generator::get_magicstone_stats(int stoneId, int gradeId) {
    return newBonusItem<json_magicstone>("magicstone", stoneId, gradeId);
}

}  // namespace orvanthal
