/*
 * Turns a finished cool-down into a shot. Attack searches, checks the range and lets Shoot call
 * the subclass's Make_bullet; its result tells TimedTower whether to cool down again. Aim_from
 * must run first, as the range is measured from trCenter.
 */
#include "towers/AimingTower.h"

#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"

namespace orvanthal {

void AimingTower::Aim_from(std::string_view muzzlePath, engine::Node& rangeCenter) {
    trShoot = GetNode().Get(muzzlePath);
    trCenter = rangeCenter;
}

bool AimingTower::Attack() {
    Search_target();
    if (isEnemyDetected() && !IsTargetInRange(*enemy_targeted)) enemy_targeted = nullptr;
    hasFoundTarget = isEnemyDetected();
    if (hasFoundTarget) Shoot();
    return hasFoundTarget;
}

void AimingTower::Shoot() {
    if (stats().range() <= 0) return;
    if (enemy_targeted->stats->is_cloaking) {
        enemy_targeted = nullptr;
        return;
    }
    Play_shoot();
    Make_bullet(*enemy_targeted);
}

// The handle may have emptied since the search, so it is tested before isDead is read.
bool AimingTower::isEnemyDetected() const { return enemy_targeted && !enemy_targeted->isDead; }

// The search measures to an enemy's body, this to its feet.
bool AimingTower::IsTargetInRange(const Enemy& target) const {
    return trCenter->WorldPosition().Distance(target.Position()) <= stats().range();
}

}  // namespace orvanthal
