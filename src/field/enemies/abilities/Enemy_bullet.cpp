#include "enemies/abilities/Enemy_bullet.h"

#include <algorithm>

#include "battle/units/Unit.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Enemy_bullet::Init(Enemy& shooter) {
    enemy = shooter;
    atk = shooter.stats->atk;
}

void Enemy_bullet::update() {
    constexpr float hitDistance = 1;
    engine::Node& shot = GetNode();
    if (!enemy || enemy->isDead || !enemy->targetUnit || !enemy->targetUnit->trCenter) return shot.Destroy();
    const engine::Vec2 goal = enemy->targetUnit->trCenter->WorldPosition();
    if (shot.WorldPosition().Distance(goal) <= hitDistance) return Hit();
    shot.SetWorldPosition(
        engine::MoveTowards(shot.WorldPosition(), goal, Enemy::bullet_speed * engine::Clock::Delta()));
}

// Shots grow stronger from wave to wave.
void Enemy_bullet::Hit() {
    constexpr float atTheEnd = 4;
    const float progress =
        static_cast<float>(enemy->enemies->wave_id) / static_cast<float>(Enemies::wave_id_max());
    enemy->targetUnit->TakeDamage(atk * (1 + (atTheEnd - 1) * std::clamp(progress, 0.0f, 1.0f)));
    GetNode().Destroy();
}

}  // namespace orvanthal
