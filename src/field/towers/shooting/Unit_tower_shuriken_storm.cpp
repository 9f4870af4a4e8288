/*
 * Turns a pin together with its shadow, and at each attack throws two stars in opposite directions
 * along it, whoever is near. Hit deals a star's damage by the hit count that it is given, and its
 * result tells whether the enemy could be hurt.
 */
#include "towers/shooting/Unit_tower_shuriken_storm.h"

#include <cmath>

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_shuriken_storm_bullet.h"

namespace orvanthal {

void Unit_tower_shuriken_storm::Set_up() {
    trShoot = GetNode().Get("sprite/pos_shoot");
    trPivot = GetNode().Get("sprite/body/pin");
    trPivot_shadow = GetNode().Get("sprite/body/pin_shadow");
}

void Unit_tower_shuriken_storm::Spin() {
    constexpr float rotationSpeed = -90;
    // The remainder keeps the angle within one turn, so it can't grow without end: -370 becomes
    // -10.
    const float degrees = std::fmod(trPivot->Rotation() + rotationSpeed * engine::Clock::Delta(), 360.f);
    trPivot->SetRotation(degrees);
    trPivot_shadow->SetRotation(degrees);
}

bool Unit_tower_shuriken_storm::Attack() {
    Play_shoot();
    Sound::Playsfx("shoot_shuriken");
    Throw(trPivot->Up());
    Throw(-trPivot->Up());
    // With no target to wait for, an attack can't fail.
    return true;
}

void Unit_tower_shuriken_storm::Throw(engine::Vec2 direction) {
    const engine::Vec2 muzzle = trShoot->WorldPosition();
    engine::Node& star = Shot::Make("new/bullet/9", muzzle);
    star.Rename("bullet_shuriken");
    star.Add<Unit_tower_shuriken_storm_bullet>(*this, muzzle, direction);
}

bool Unit_tower_shuriken_storm::Hit(Enemy& enemy, int hitCount) {
    if (!unit->IsAbleToAttack(&enemy)) return false;
    // The count is of earlier hits, from 0: with an atk of 10, counts 1 to 3 deal 5, while 0 and
    // those from 4 on deal 10.
    const bool isHalved = hitCount >= 1 && hitCount <= 3;
    Effects::Show("new/fx/fx_hit", enemy.trHitbox->WorldPosition(), 0.4f, 0.7f);
    Deal(enemy, stats().atk() * (isHalved ? 0.5f : 1));
    return true;
}

}  // namespace orvanthal
