/*
 * Builds the life tower's stats in two layers. The lower one, stats_base, holds the owned tower's
 * values, filled up from its row; stats_final is a copy with the purchases applied, and Stat reads
 * from there. After a change to the upgrades, Make_stats_final has to run again.
 */
#include "towers/lifetower/Lifetower_stat.h"

#include "app/config/config_system.h"
#include "battle/Battle.h"
#include "platform/base/Log.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {

void Lifetower_stat::Init(Lifetower& owner) {
    // Set first, since unit_id() reads it while purchases are applied.
    unit = owner;
    Read_tower(owner.towerId, owner.uniqueId);
    for (const std::string& key : json_unit::Get_stat_keys(owner.towerId)) {
        if (!stats_base->Has(key)) stats_base->Set(key, json_unit::Get_stat_amount(owner.towerId, key));
    }
    Make_stats_final();
}

void Lifetower_stat::Make_stats_final() {
    // Starting from the base again keeps earlier purchases from counting twice.
    stats_final = *stats_base;
    for (const Purchase& purchase : Purchases()) Apply(purchase);
    // A rebuild also refills the life to its maximum.
    hp = hp_max();
}

// Rates on one stat add up; an amount replaces whatever came before it.
void Lifetower_stat::Apply(const Purchase& purchase) {
    const std::string_view key = purchase.stat_key;
    const float base =
        stats_base->Has(key) ? stats_base->Float(key) : json_unit::Get_stat_amount(unit_id(), key);
    if (key == "cool_atk") {
        stats_final.Set(key, UpgradedCoolAtk(base, purchase));
    } else if (purchase.isRate) {
        // With base 10, rates of 0.2 and 0.3 give 10 + 2 + 3 = 15, not 15.6, as both are taken
        // from the base.
        stats_final.Set(key, stats_final.Float(key, base) + base * purchase.total);
    } else {
        stats_final.Set(key, base + purchase.total);
    }
}

void Lifetower_stat::Add_upgrade(std::string_view type, int upgradeId) {
    ++ingame_upgrades[type][upgradeId];
    Make_stats_final();
    Battle::Unlock_camera();
}

void Lifetower_stat::Remove_upgrade(std::string_view type, int upgradeId) {
    engine::IdMap<int>* counts = ingame_upgrades.Find(type);
    int* count = counts ? counts->Find(upgradeId) : nullptr;
    // An upgrade without a count changes nothing, not even the current life.
    if (!count) return;
    if (*count > 1) --*count;
    Make_stats_final();
}

float Lifetower_stat::atk() const { return config_system::isInvincible() ? 3 : Stat("atk"); }

int Lifetower_stat::unit_id() const { return unit->towerId; }

float Lifetower_stat::Stat(std::string_view key, float fallback) const {
    if (!stats_final.Has(key)) {
        engine::Log::ErrorOnce("The life tower \"" + unit->tower_key + "\" has no \"" + std::string(key) +
                               "\"");
    }
    return stats_final.Float(key, fallback);
}

}  // namespace orvanthal
