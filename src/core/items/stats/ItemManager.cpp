/*
 * Computes battle stats in one pass and keeps the result twice. Set_stats gathers a bonus table
 * from each source, bonusesOf merges what applies to one tower, and raised puts the sums on its
 * owned record. The working copy, unit_base_stats, is handed out by reference and may be changed;
 * untouched stays as computed, and Restore_stats copies from it. Set_stats has to run first, since
 * get_base_stats and Restore_stats find only what it stored.
 */
#include "items/stats/ItemManager.h"

#include <algorithm>
#include <vector>

#include "app/config/configs.h"
#include "data/battle/json_unit.h"
#include "items/stats/ItemManager_artifact.h"
#include "items/stats/ItemManager_enhance.h"
#include "items/stats/ItemManager_magicstone.h"
#include "items/stats/ItemManager_magicstoneSlotLevel.h"
#include "items/stats/ItemManager_part.h"
#include "items/stats/ItemManager_tower.h"
#include "platform/base/Log.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// What the sources give a tower, as far as it has these stats.
Bonuses bonusesOf(int uniqueId, const std::vector<std::string>& stat_keys,
                  const std::vector<BonusTable>& sources) {
    Bonuses all;
    const auto take = [&](const Bonuses* some) {
        if (!some) return;
        for (const auto& [type, stats] : some->sums) {
            for (const auto& [stat, value] : stats) {
                if (std::ranges::count(stat_keys, stat) > 0) all.Add(type, stat, value);
            }
        }
    };
    // The order of the sources decides which increase type is summed first, and with it the
    // outcome in raised. Within a source, the tower's own bonuses come before those for all
    // towers.
    for (const BonusTable& source : sources) {
        take(source.Find(uniqueId));
        take(source.Find(configs::ID_ALL));
    }
    return all;
}

// A rate starts from the base again, so it drops an amount that came before it.
Record raised(const Record& base, const Bonuses& bonuses) {
    Record stats = base;
    for (const auto& [type, sums] : bonuses.sums) {
        for (const auto& [stat, value] : sums) {
            if (!stats.Has(stat)) continue;
            const float change = ItemManager::IsSpeedKey(stat) ? -value : value;
            // With a base of 100, a rate of 0.1 and an amount of 20 give 130 if the rate comes
            // first but 110 if the amount does. A speed stat of 2 with a rate of 0.25 falls to
            // 1.5.
            stats.Set(stat, type == "rate" ? base.Float(stat) * (1 + change) : stats.Float(stat) + change);
        }
    }
    return stats;
}

}  // namespace

void ItemManager::Set_stats() {
    unit_base_stats.Clear();
    std::vector<int> ids = userData::towerUniqueIds_currentDeck();
    ids.push_back(userData::selected_lifeTowerId());
    const std::vector<BonusTable> sources{ItemManager_tower::upgrade_values_for_towerIds(ids),
                                          ItemManager_magicstoneSlotLevel::upgrade_values_for_towerIds(),
                                          ItemManager_part::upgrade_values_for_towerIds(),
                                          ItemManager_enhance::upgrade_values_for_towerIds(ids),
                                          ItemManager_magicstone::upgrade_values_for_towerIds(),
                                          ItemManager_artifact::upgrade_values_for_towerIds()};
    for (const int uniqueId : ids) {
        if (uniqueId < 0) continue;
        const Record* base = userData::GetDefaultTowerStats(uniqueId);
        if (!base || !json_unit::data.Contains(base->Int("id", -1))) {
            engine::Log::Error("the item " + std::to_string(uniqueId) + " is no tower and gets no stats");
            continue;
        }
        const auto stat_keys = json_unit::Get_stat_keys(base->Int("id"));
        unit_base_stats.Set(uniqueId, raised(*base, bonusesOf(uniqueId, stat_keys, sources)));
    }
    // Copied only once all records are done, so that every tower with stats can be restored.
    untouched = unit_base_stats;
}

Record& ItemManager::get_base_stats(int unique_id) {
    static Record none;
    if (Record* stats = unit_base_stats.Find(unique_id)) return *stats;
    // Emptied on each call, so that nothing written through the reference for one missing id shows
    // up at the next.
    return none = {};
}

void ItemManager::Restore_stats(int unique_id) {
    if (const Record* stats = untouched.Find(unique_id)) unit_base_stats.Set(unique_id, *stats);
}

bool ItemManager::IsSpeedKey(std::string_view stat_key) {
    return std::ranges::count(speed_keys, stat_key) > 0;
}

}  // namespace orvanthal
