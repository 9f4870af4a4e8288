#include "enemies/abilities/Enemy_bullet16.h"

#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Enemy_bullet16::Init(float bullet_speed, float damage, int uniqueId) {
    bulletSpeed = bullet_speed;
    atk = damage;
    target_unique_id = uniqueId;
}

void Enemy_bullet16::update() {
    constexpr float hitDistance = 0.5f;
    engine::Node& shot = GetNode();
    Unit* unit = Units::Find(target_unique_id);
    if (!unit || unit->isDead) return shot.Destroy();
    const engine::Vec2 goal = unit->trCenter->WorldPosition();
    shot.SetWorldPosition(
        engine::MoveTowards(shot.WorldPosition(), goal, bulletSpeed * engine::Clock::Delta()));
    if (shot.WorldPosition().Distance(goal) >= hitDistance) return;
    unit->TakeDamage(atk);
    shot.Destroy();
}

}  // namespace orvanthal
