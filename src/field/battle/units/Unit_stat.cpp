/*
 * Works out what a placed tower's stats are worth right now. Make_stats_final copies the base
 * stats and applies the purchases of this battle, then Make_totals adds the buffs received and
 * stores the sums that the getters return. A buff tower also passes its targeted purchases to the
 * towers that it covers, through Make_stats_buff and their Set_buff. Received buffs are kept apart
 * by giver, so one giver's share can be replaced or removed without touching the rest.
 */
#include "battle/units/Unit_stat.h"

#include <algorithm>

#include "battle/Battle.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_config.h"
#include "data/battle/json_unit_upgrade.h"
#include "items/stats/ItemManager.h"
#include "player/store/userData.h"

namespace orvanthal {

void Unit_stat::Init(Unit& owner) {
    // This must be set before Make_stats_final, which does nothing without a unit.
    unit = owner;
    tower_id = owner.towerId;
    Read_tower(tower_id, owner.uniqueId);
    Make_stats_final();
}

bool Unit_stat::isBuffTower() const { return json_unit::Get_buffCount(tower_id) > 0; }
bool Unit_stat::hasMove() const { return json_unit::move_speed(tower_id) > 0; }
int Unit_stat::towerId() const { return tower_id; }
int Unit_stat::uniqueId() const { return unit->uniqueId; }
int Unit_stat::level_id() const { return userData::Get_levelId("unit", uniqueId()); }
int Unit_stat::grade_id() const { return userData::Get_gradeId("unit", uniqueId()); }

void Unit_stat::Add_upgrade(std::string_view kind, int upgradeId) {
    ++ingame_upgrades[kind][upgradeId];
    Make_stats_final();
    unit->SetUI_progressUpgrade();
    Battle::Unlock_camera();
}

void Unit_stat::Make_stats_final() {
    if (!unit) return;
    // Noted before the totals are made, so that a getter called on the way doesn't start the whole
    // work again.
    skillChanges = Skill_buff::changes;
    // Starting from a fresh copy keeps earlier rounds from adding up.
    stats_final = *stats_base;
    for (const Purchase& purchase : Purchases()) Apply(purchase);
    Make_totals();
    // The purchases may have changed what this tower gives, so the towers that it covers get it
    // anew.
    if (!unit->buffTargetTowerUniqueIds.empty()) Make_stats_buff();
}

// Each upgrade starts from the base value: of two on one stat, the later one decides.
void Unit_stat::Apply(const Purchase& purchase) {
    const std::string_view target = TargetOf(purchase);
    // A purchase without a target is for the buyer. Otherwise the target text must contain the
    // tower's key or "all"; if it doesn't, the purchase reaches only covered towers, as a buff.
    const bool isForItself = target.empty() || target.find(unit->tower_key) != std::string_view::npos ||
                             target.find("all") != std::string_view::npos;
    const std::string_view key = purchase.stat_key;
    if (!isForItself || !stats_base->Has(key)) return;

    const float base = stats_base->Float(key);
    if (key == "cool_atk") {
        stats_final.Set(key, UpgradedCoolAtk(base, purchase));
    } else if (!purchase.isRate) {
        stats_final.Set(key, base + purchase.total);
    } else if (ItemManager::IsSpeedKey(key)) {
        // Faster means a smaller number here, so the rate divides: a base of 2 with a total of
        // 0.25 gives 1.6. Below it multiplies, and 100 becomes 125.
        stats_final.Set(key, base / (1 + purchase.total));
    } else {
        stats_final.Set(key, base * (1 + purchase.total));
    }
}

std::string_view Unit_stat::TargetOf(const Purchase& purchase) const {
    const auto card = std::ranges::find(upgradeCards, purchase.id, &UpgradeCard::id);
    return card == upgradeCards.end() ? std::string_view() : card->target;
}

void Unit_stat::Make_stats_buff() {
    if (ingame_upgrades.empty() || !isBuffTower()) return;
    Buffs buffs;
    for (const Purchase& purchase : Purchases()) {
        // What has no target stays with the buyer and is never handed on.
        if (TargetOf(purchase).empty()) continue;
        // Rate and amount are kept side by side, so a stat can have both. A later purchase of the
        // same sort on the same stat replaces the earlier one.
        Buff& buff = buffs[purchase.stat_key];
        (purchase.isRate ? buff.rate : buff.amount) = purchase.total;
    }
    for (const int id : unit->buffTargetTowerUniqueIds) {
        if (Unit* target = Units::Find(id)) target->stats->Set_buff(unit->uniqueId_battle, buffs);
    }
}

void Unit_stat::Set_buff(int sourceId, const Buffs& buffs) {
    Buffs& received = stats_buff[sourceId];
    // CheckBuff hands out the same buffs again and again; equal ones cost no new totals.
    if (received == buffs) return;
    received = buffs;
    // Only the totals are made anew, not the final stats. So a receiver that is itself a buff
    // tower doesn't hand its buffs out in turn, and two that cover each other can't go round in
    // circles.
    Make_totals();
}

void Unit_stat::Remove_buff(int sourceId) {
    if (stats_buff.Erase(sourceId)) Make_totals();
}

void Unit_stat::Clear_buffs() {
    stats_buff.Clear();
    Make_totals();
}

Unit_stat::Buff Unit_stat::getBuffStat(std::string_view stat_key) const {
    Buff sum;
    for (const auto& [source, buffs] : stats_buff) {
        if (const Buff* buff = buffs.Find(stat_key)) {
            // Buffs of several givers add up: rates of 0.1 and 0.2 make 0.3 of the base.
            sum.rate += buff->rate;
            sum.amount += buff->amount;
        }
    }
    return sum;
}

void Unit_stat::Make_totals() {
    const UnitRow& row = json_unit::data.At(tower_id);
    const Totals before = totals;
    // The rate applies to the upgraded count, not to the base as in Buffed, and the sum is cut to
    // a whole number: a count of 3 with a rate of 0.5 gives 4.5, so 4.
    const Buff enemyBuff = getBuffStat("enemy_count");
    const float enemyCount = stats_final.Float("enemy_count");
    // No buff reaches atk_double_chance, move_speed, bullet_count or produce_gem. A tower whose
    // row has no range stays at 0 even when a buff would add some.
    totals = {
        .hp_max = Buffed("hp"),
        .range = row.range > 0 ? Buffed("range") : 0,
        // Skills of the type "toweratk" count here and in the base, on purpose. The power cards have another.
        .atk = Buffed("atk") + Skill_buff::GetStatsTowerAtkAll().rate * stats_base->Float("atk"),
        .cool_atk = stats_final.Has("cool_atk") ? Shortened("cool_atk") : CoolOfRow("cool_atk", row.cool_atk),
        .cool_spawn =
            stats_final.Has("cool_spawn") ? Shortened("cool_spawn") : CoolOfRow("cool_spawn", row.cool_spawn),
        .cool_produce = Shortened("cool_produce"),
        .cool_install = Shortened("cool_install"),
        .atk_double_chance = std::min(chance_max, stats_final.Float("atk_double_chance")),
        .move_speed = stats_final.Float("move_speed"),
        .critical_rate = std::min(chance_max, Buffed("critical_rate")),
        .bounce_chance = std::min(chance_max, Buffed("bounce_chance")),
        .splash_radius = Buffed("splash_radius"),
        .bullet_speed = Buffed("bullet_speed"),
        .hit_radius = Buffed("hit_radius"),
        .enemy_slow_amount = Buffed("enemy_slow_amount"),
        .stun = Buffed("stun"),
        .ice = Buffed("ice"),
        .produce_life = json_config::Get_produceTowerpointWeight() * Buffed("produce_life"),
        .enemy_count = static_cast<int>(enemyCount + enemyBuff.rate * enemyCount + enemyBuff.amount),
        .bullet_count = stats_final.Int("bullet_count"),
        .produce_gem = stats_final.Int("produce_gem"),
    };

    // New hit points come filled: a tower never heals, so a higher maximum alone would be worth nothing.
    if (totals.hp_max != before.hp_max) {
        // At 60 of 100, a new maximum of 150 gives 110. When the maximum falls to 80, the 60 stay,
        // while 100 would be cut to 80.
        hp = std::min(totals.hp_max, hp + std::max(0.f, totals.hp_max - before.hp_max));
        unit->SetUI_hp();
    }
    // Redraws the range at its new size, but leaves it hidden unless the tower is selected.
    if (totals.range != before.range) unit->Show_range(Units::IsSelected(unit->uniqueId_battle));
}

float Unit_stat::Buffed(std::string_view stat_key) const {
    const Buff buff = getBuffStat(stat_key);
    // The rate counts from the base, so upgrades don't swell it: base 100, upgraded to 125, with a
    // rate of 0.2 and an amount of 5 gives 125 + 20 + 5 = 150.
    return stats_final.Float(stat_key) + buff.rate * stats_base->Float(stat_key) + buff.amount;
}

float Unit_stat::Shortened(std::string_view stat_key) const {
    const Buff buff = getBuffStat(stat_key);
    // Here the rate takes away, but the amount is still added, so only a negative amount shortens:
    // base 2, upgraded to 1.6, with a rate of 0.1 and an amount of -0.1 gives 1.3.
    return stats_final.Float(stat_key) - buff.rate * stats_base->Float(stat_key) + buff.amount;
}

// For a tower that was saved before its kind had this cool-down; its record gets it now.
float Unit_stat::CoolOfRow(std::string_view stat_key, float seconds) const {
    // A kind without this cool-down gets 0, and its record stays as it was.
    if (seconds <= 0) return 0;
    Record& owned = userData::Get_item_stats("unit", uniqueId());
    if (!owned.Has(stat_key)) owned.Set(stat_key, seconds);
    const Buff buff = getBuffStat(stat_key);
    return seconds * (1 - buff.rate) + buff.amount;
}

}  // namespace orvanthal
