/*
 * Scans for enemies about ten times a second and spends the tower on one full blast once it finds
 * some, sharing DetectEnemies and Blast with the weaker ExplosionSelf.
 */
#include "towers/area/Unit_tower_minimine.h"

#include "app/sound/Sound.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "platform/physics/Physics.h"
#include "platform/time/Clock.h"

namespace orvanthal {

bool Unit_tower_minimine::Attack() {
    constexpr float secondsBetweenScans = 0.1f;
    if (!isArmed) {
        isArmed = true;
        anim->Play("armed");
        Sound::Playsfx("mine_armed");
    }
    secondsToScan -= engine::Clock::Delta();
    if (secondsToScan > 0) return false;
    // Adding keeps the overshoot: at -0.02 the next scan is due in 0.08 seconds, so the average
    // pace holds.
    secondsToScan += secondsBetweenScans;
    const Targets::List enemies = DetectEnemies();
    if (enemies.empty()) return false;

    Blast(1).Set_off(*unit, enemies);
    unit->Remove();
    return true;
}

Targets::List Unit_tower_minimine::DetectEnemies() const {
    const engine::Vec2 center = unit->trCenter->WorldPosition();
    const float range = stats().range();
    Targets::List enemies = Attackable(engine::Physics::OverlapCircle(center, range, Targets::Hitboxes()));
    // The overlap also returns hitboxes that merely touch the circle: at range 10, one whose
    // position is 11 away is dropped here.
    std::erase_if(enemies, [&](const auto& enemy) {
        return enemy->trHitbox->WorldPosition().Distance(center) > range;
    });
    return enemies;
}

Explosion Unit_tower_minimine::Blast(float strength) const {
    return {Explosion::Measure::FeetToFeet, strength, stats().range()};
}

void Unit_tower_minimine::ExplosionSelf() { Blast(0.3f).Set_off(*unit, DetectEnemies()); }

}  // namespace orvanthal
