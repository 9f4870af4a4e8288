#include "items/stats/ItemManager_tower.h"

#include "data/battle/json_unit.h"
#include "player/store/userData.h"

namespace orvanthal {

BonusTable ItemManager_tower::upgrade_values_for_towerIds(const std::vector<int>& ids) {
    BonusTable table;
    for (const int uniqueId : ids) {
        if (!userData::HasTowerUniqueId(uniqueId)) continue;
        const int towerId = userData::Get_itemId("unit", uniqueId);
        if (!json_unit::data.Contains(towerId)) continue;
        Bonuses& bonuses = table[uniqueId];
        bonuses.AddUpgrade(json_unit::upgrade_id_by_level(towerId), userData::Get_levelId("unit", uniqueId));
        bonuses.AddGrades(json_unit::upgrade_id_by_grade, towerId, userData::Get_gradeId("unit", uniqueId));
    }
    return table;
}

}  // namespace orvanthal
