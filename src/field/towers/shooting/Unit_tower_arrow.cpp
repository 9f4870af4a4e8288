/*
 * Aims a bow at one target and settles what a hit does. Search_target picks the target, Aim keeps
 * its last hitbox position in lastSeen, Rotate turns the pivot by it, and Make_bullet launches
 * from the turned bow. Hit strikes whoever is targeted at that moment, not necessarily the enemy
 * the arrow was shot at.
 */
#include "towers/shooting/Unit_tower_arrow.h"

#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "towers/shooting/Unit_tower_arrow_bullet.h"

namespace orvanthal {

void Unit_tower_arrow::Set_up() {
    trPivot = GetNode().Get("sprite/body/pivot");
    Aim_from("sprite/body/pivot/head/pos_shoot", GetNode());
    Load_shootSound("bow_release");
}

bool Unit_tower_arrow::Attack() {
    if (enemy_targeted) return AimingTower::Attack();
    Search_target();  // it turns to a new target first, and shoots a step later
    return false;
}

void Unit_tower_arrow::Search_target() {
    AimingTower::Search_target();
    // The remembered place belonged to the former target.
    lastSeen.reset();
}

void Unit_tower_arrow::Make_bullet(Enemy& target) {
    Rotate();  // the muzzle turns with the bow
    engine::Node& arrow = Shot::Make(path_bullet, trShoot->WorldPosition(), Shot::smallSize);
    arrow.SetRotation(Shot::DegreesOf(target.trHitbox->WorldPosition() - arrow.WorldPosition()));
    arrow.Add<Unit_tower_arrow_bullet>(*this);
}

std::optional<engine::Vec2> Unit_tower_arrow::Aim() {
    if (isEnemyDetected()) lastSeen = enemy_targeted->trHitbox->WorldPosition();
    // Without a detected enemy it is the last place seen, or empty if there is none.
    return lastSeen;
}

void Unit_tower_arrow::Rotate() {
    // Aim() holds a value here, as an enemy is detected; a direction of 90 degrees becomes
    // rotation 0.
    if (isEnemyDetected()) trPivot->SetWorldRotation(Shot::DegreesOf(*Aim() - trPivot->WorldPosition()) - 90);
}

void Unit_tower_arrow::Hit() {
    if (!isEnemyDetected() || enemy_targeted->stats->is_cloaking) return;
    Strike(*enemy_targeted);
    // If the blow ended the detection, Aim() gives no place until an enemy is detected again.
    if (!isEnemyDetected()) lastSeen.reset();
}

void Unit_tower_arrow::Strike(Enemy& target) {
    if (target.stats->is_air() && !stats().has_targetAir) return;
    Effects::Show("new/fx/fx_hit", target.trHitbox->WorldPosition(), 0.4f, 0.7f);
    Deal(target, stats().atk());
}

}  // namespace orvanthal
