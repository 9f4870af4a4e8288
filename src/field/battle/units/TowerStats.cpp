/*
 * Reads a tower's abilities from its row, picks targets by them and sums up the upgrades bought in
 * battle. Get_enemyInRange leans on IsAbleToAttack for each candidate. Purchases and
 * UpgradedCoolAtk are the pieces from which derived classes can work out final stats.
 */
#include "battle/units/TowerStats.h"

#include <algorithm>

#include "data/battle/json_unit_upgrade.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "items/stats/ItemManager.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "towers/Targets.h"

namespace orvanthal {

void TowerStats::Read_tower(int towerId, int uniqueId) {
    const std::string& tower_key = json_unit::tower_key(towerId);
    has_targetAir = json_unit::IsTarget_air(towerId);
    has_targetGround = json_unit::IsTarget_ground(towerId);
    has_targetUnderground = json_unit::IsTarget_underground(towerId);
    is_seek = has_seek = tower_key == "seeker" || tower_key == "seekerseye";
    is_portal = has_portal = tower_key == "portal";
    is_ice = has_ice = json_unit::ice(towerId) > 0;
    is_knockback = has_knockback = json_unit::Has_knockback(towerId);

    stats_base = &ItemManager::get_base_stats(uniqueId);
    // The vector is this tower's own, so usage is counted for each placed copy, unlike stats_base,
    // which is shared.
    upgradeCards = json_unit::getIngame_upgradeCards(towerId);
}

// Cloaking is tested before the way of moving, so only a seeker gets past it. A way of moving that
// isn't listed here can be hit by all towers.
bool TowerStats::IsAbleToAttack(const Enemy* enemy) const {
    if (!enemy || enemy->isDead || !enemy->stats) return false;
    const Enemy_stats& stats = *enemy->stats;
    if (stats.is_cloaking && !is_seek) return false;
    const std::string_view moveType = stats.moveType_current;
    if (moveType == "ground") return has_targetGround;
    if (moveType == "air") return has_targetAir;
    if (moveType == "underground") return has_targetUnderground;
    return true;
}

Enemy* TowerStats::Get_enemyInRange(engine::Vec2 center, float range, Distance distance) const {
    Enemy* best = nullptr;
    float bestSquared = 0;
    for (const engine::Collider* body : engine::Physics::OverlapCircle(center, range, Targets::Bodies())) {
        const float squared = (body->GetNode().WorldPosition() - center).LengthSquared();
        // The overlap also finds bodies that merely reach into the circle. With a range of 2, an
        // enemy whose node is 2.3 away is dropped, as 5.29 is above 4.
        if (squared > range * range) continue;
        const bool isBetter = distance == Distance::Far ? squared > bestSquared : squared < bestSquared;
        // The first fit enemy is taken whatever its distance; against the starting 0, no nearer
        // one could ever be found.
        if (best && !isBetter) continue;
        if (Enemy* enemy = Targets::OwnerOf(*body); IsAbleToAttack(enemy)) {
            best = enemy;
            bestSquared = squared;
        }
    }
    return best;
}

std::vector<TowerStats::Purchase> TowerStats::Purchases() const {
    std::vector<Purchase> purchases;
    for (const auto& [kind, counts] : ingame_upgrades) {
        // Buffs share the map but weren't bought.
        if (kind == "buff") continue;
        for (const auto& [id, count] : counts) {
            const UnitUpgradeRow& row = json_unit_upgrade::data.At(id);
            purchases.push_back({id, row.stat_key, row.isRate, row.stat_amount * static_cast<float>(count)});
        }
    }
    return purchases;
}

// A total of 0.5 turns a base of 1.5 into 1. A base of 0.4 with a total of 1.5 would give 0.16 and
// is held at 0.2.
float TowerStats::UpgradedCoolAtk(float base, const Purchase& purchase) {
    constexpr float shortest = 0.2f;
    return std::max(shortest, base / (1 + purchase.total));
}

}  // namespace orvanthal
