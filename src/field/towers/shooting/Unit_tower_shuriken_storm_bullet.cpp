/*
 * Each star flies straight and compares its distance from the start of the current leg with the
 * tower's range, ending itself once it is past that. A touched enemy is offered to the tower,
 * whose Hit decides whether the contact counts. After a hit, a random draw against the bounce
 * chance either sends the star towards a random attackable enemy around it or ends it.
 */
#include "towers/shooting/Unit_tower_shuriken_storm_bullet.h"

#include "enemies/Enemy.h"
#include "platform/physics/Physics.h"
#include "platform/random/Random.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_shuriken_storm.h"

namespace orvanthal {

Unit_tower_shuriken_storm_bullet::Unit_tower_shuriken_storm_bullet(Unit_tower_shuriken_storm& thrower,
                                                                   engine::Vec2 muzzle,
                                                                   engine::Vec2 direction)
    : Shot(thrower),
      tower(thrower),
      pos_start(muzzle),
      dir(direction),
      bullet_speed(thrower.stats().bullet_speed()) {}

void Unit_tower_shuriken_storm_bullet::Move() {
    const engine::Vec2 position = GetNode().WorldPosition() + dir * bullet_speed * engine::Clock::Delta();
    GetNode().SetWorldPosition(position);
    if (position.Distance(pos_start) > tower->stats().range()) SelfDestroy();
}

void Unit_tower_shuriken_storm_bullet::onTriggerEnter(engine::Collider& other) {
    Enemy* enemy = Targets::OwnerOfHitbox(other);
    // The count goes in before it is raised, so the first hit is number 0. A refused contact
    // changes nothing, and the star flies on.
    if (!enemy || !tower || !tower->Hit(*enemy, hitCount)) return;
    ++hitCount;
    if (tower && engine::Random::Share() < tower->stats().bounce_chance()) {
        Bounce();
    } else {
        SelfDestroy();
    }
}

void Unit_tower_shuriken_storm_bullet::Bounce() {
    const engine::Vec2 position = GetNode().WorldPosition();
    const auto bodies = engine::Physics::OverlapCircle(position, tower->stats().range(), Targets::Bodies());
    if (bodies.empty()) return;
    const Targets::List enemies = tower->Attackable(bodies);
    if (enemies.empty()) return SelfDestroy();
    // Move measures from here: with range 5, a star that bounces after 4 may go 5 more.
    pos_start = position;
    // On the very spot there is no way to it, and a star that stood still would stay for ever.
    const engine::Vec2 way = (engine::Random::OneOf(enemies)->Position() - position).Normalized();
    if (way != engine::Vec2{}) dir = way;
}

}  // namespace orvanthal
