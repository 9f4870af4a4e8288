#include "items/stats/ItemManager_enhance.h"

#include <algorithm>

#include "data/battle/json_unit.h"
#include "data/items/json_enhance.h"
#include "player/store/userData.h"

namespace orvanthal {

BonusTable ItemManager_enhance::upgrade_values_for_towerIds(const std::vector<int>& ids) {
    BonusTable table;
    for (const auto& [enhanceId, row] : json_enhance::data) {
        const int level = userData::Get_enhance_level(row.stat_key);
        if (level < 1) continue;
        for (const int uniqueId : ids) {
            if (!userData::HasTowerUniqueId(uniqueId)) continue;
            if (!IsValidTarget(enhanceId, userData::Get_itemId("unit", uniqueId))) continue;
            table[uniqueId].Add(json_enhance::increase_type(enhanceId), row.stat_key,
                                row.amount * static_cast<float>(level));
        }
    }
    return table;
}

bool ItemManager_enhance::IsValidTarget(int enhanceId, int towerId) {
    return std::ranges::any_of(json_enhance::target_tower_keys(enhanceId), [&](const std::string& key) {
        return key == "all" || key == json_unit::tower_key(towerId);
    });
}

}  // namespace orvanthal
