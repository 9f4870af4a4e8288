/*
 * A pooled ball copies its tower's values at launch, then moves by itself until the distance it
 * has flown reaches its range and it goes back to the pool. Contacts with walls and non-flying
 * enemies mirror its direction, and an enemy may take a blow as well. Bounces do not reset the
 * distance, so the range bounds the whole path, not each leg.
 */
#include "towers/shooting/Unit_tower_superball_bullet.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/pools/poolManager.h"
#include "battle/units/Unit.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "platform/physics/CircleCollider.h"
#include "platform/time/Clock.h"
#include "towers/Blow.h"
#include "towers/Shot.h"
#include "towers/Targets.h"

namespace orvanthal {

void Unit_tower_superball_bullet::Init(const Unit& tower, engine::Vec2 direction) {
    // These are copies, so a later change to the tower's values doesn't reach a ball in flight.
    Unit_stat& stats = *tower.stats;
    move_speed = stats.bullet_speed();
    range = stats.range();
    atk = stats.atk();
    critical_rate = stats.critical_rate();
    tower_key = tower.tower_key;
    has_targetGround = stats.has_targetGround;
    has_targetUnderground = stats.has_targetUnderground;
    is_seek = stats.is_seek;

    trSprite = GetNode().Get("sprite");
    // A ball from the pool may have flown before; with its old distance it would vanish at the
    // first update.
    total_distance = 0;
    Head_for(direction);
}

void Unit_tower_superball_bullet::update() {
    const float step = move_speed * engine::Clock::Delta();
    GetNode().SetWorldPosition(GetNode().WorldPosition() + move_dir * step);
    total_distance += step;
    if (total_distance < range) return;
    Effects::Show("new/bullet/4_disapear", GetNode().WorldPosition(), 0.5f);
    poolManager::Keep(pool, GetNode());
}

void Unit_tower_superball_bullet::onTriggerEnter(engine::Collider& other) {
    if (IsWall(other)) return Bounce_off(other);
    Enemy* enemy = Targets::OwnerOfHitbox(other);
    if (!enemy || enemy->stats->is_air()) return;
    // It bounces even off a ground or underground enemy that it can't hurt; only the blow depends
    // on IsAbleToAttack.
    Bounce_off(other);
    if (IsAbleToAttack(*enemy)) Hit(*enemy);
}

// An enemy may knock it back into a wall that it hasn't left yet.
void Unit_tower_superball_bullet::onTriggerStay(engine::Collider& other) {
    if (IsWall(other)) Bounce_off(other);
}

bool Unit_tower_superball_bullet::IsWall(const engine::Collider& collider) {
    const std::string& name = collider.GetNode().Name();
    return name == "bounding" || name == "boundingbox";
}

// Only off what it flies towards: where two towers meet, the second would turn it back into the wall.
void Unit_tower_superball_bullet::Bounce_off(const engine::Collider& other) {
    const engine::Vec2 outwards = other.SeparationTo(GetNode().Get<engine::CircleCollider>()).normal;
    // Without a normal to go by, the ball turns straight back.
    const engine::Vec2 normal = outwards == engine::Vec2{} ? -move_dir : outwards;
    const float along = move_dir.Dot(normal);
    if (along >= 0) return;
    // Takes the part along the normal away twice, which mirrors the way: (0.6, -0.8) on a floor
    // with normal (0, 1) has along -0.8 and becomes (0.6, 0.8).
    Head_for((move_dir - normal * (2 * along)).Normalized());
    GetNode().Get<engine::Animator>().Play("bounce", true);
}

void Unit_tower_superball_bullet::Head_for(engine::Vec2 direction) {
    move_dir = direction;
    trSprite->SetRotation(Shot::DegreesOf(direction) - 90);
}

bool Unit_tower_superball_bullet::IsAbleToAttack(const Enemy& enemy) const {
    if (enemy.isDead || (enemy.stats->is_cloaking && !is_seek)) return false;
    // Every other kind of movement counts as ground here; fliers were already let past in
    // onTriggerEnter.
    return enemy.stats->moveType_current == "underground" ? has_targetUnderground : has_targetGround;
}

void Unit_tower_superball_bullet::Hit(Enemy& enemy) const {
    Effects::Show("new/fx/fx_hit", enemy.trHitbox->WorldPosition(), 0.4f);
    Sound::Playsfx("ball_bounce");
    Blow{atk, critical_rate, tower_key}.Deal(enemy);
}

}  // namespace orvanthal
