/*
 * Shows the blast once, then damages each listed enemy that the tower may attack and that lies
 * within the splash radius.
 */
#include "towers/area/Explosion.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "battle/camera/ShakeCamera.h"
#include "battle/units/Unit.h"
#include "enemies/Enemy.h"
#include "towers/Blow.h"
#include "towers/Shot.h"

namespace orvanthal {

void Explosion::Set_off(Unit& tower, const Targets::List& enemies) const {
    constexpr float atRim = 0.3f;
    const float radius = tower.stats->splash_radius();
    const engine::Vec2 center = tower.trCenter->WorldPosition();
    // A splash radius of 20 with a reach of 15 is drawn 15 wide; the default reach leaves the
    // radius as it is.
    Shot::Show_blast(center, std::min(radius, reach));
    Sound::Playsfx("hit_impact_ground");
    ShakeCamera::Shake();

    for (const auto& enemy : enemies) {
        // Asked right before each hit, since an earlier hit may have changed or removed this
        // enemy.
        if (!tower.IsAbleToAttack(enemy.Get())) continue;
        const float distance = measure == Measure::FeetToFeet
                                   ? enemy->Position().Distance(tower.GetNode().WorldPosition())
                                   : enemy->trCenter->WorldPosition().Distance(center);
        if (distance > radius) continue;
        // Halfway out, 100 attack at strength 1 deals 65.
        const float damage = strength * Blow::FallOff(distance, radius, atRim) * tower.stats->atk();
        Blow{damage, tower.stats->critical_rate(), tower.tower_key}.Deal(*enemy);
    }
}

}  // namespace orvanthal
