/*
 * Launches balloons at the spot where the target stands at that moment, remembers those in the air
 * so that one can be looked up, and deals the damage when a balloon reports where it burst.
 */
#include "towers/shooting/Unit_tower_balloonbomb.h"

#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/random/Random.h"
#include "towers/shooting/Unit_tower_balloonbomb_bullet.h"

namespace orvanthal {

void Unit_tower_balloonbomb::Make_bullet(Enemy& target) {
    const engine::Vec2 muzzle = trShoot->WorldPosition();
    engine::Node& balloon = Shot::Make("new/bullet/11", muzzle);
    balloon.Rename("bullet_cannon");
    // References to balloons that are gone are dropped at each launch, or the list would grow with
    // every shot.
    std::erase_if(balloons, [](const auto& earlier) { return !earlier; });
    balloons.emplace_back(balloon.Add<Unit_tower_balloonbomb_bullet>(*this, muzzle, target.Position()));
}

// The list is in the order of launch, so this finds the oldest balloon still there.
Unit_tower_balloonbomb_bullet* Unit_tower_balloonbomb::First_balloon() const {
    for (const auto& balloon : balloons) {
        if (balloon) return balloon.Get();
    }
    return nullptr;
}

void Unit_tower_balloonbomb::Hit_splash(engine::Vec2 center) {
    const float atk = stats().atk();
    const float doubleChance = stats().atk_double_chance();
    for (const auto& [enemy, share] : Splash(center, 0.2f)) {
        if (!enemy) continue;
        // Rolled for each enemy anew: with an atk of 10 and a share of 0.5, a double hit deals 10
        // instead of 5.
        const bool isDouble = engine::Random::Share() < doubleChance;
        if (isDouble) Effects::Show("new/fx/fx_hit", enemy->trHitbox->WorldPosition(), 0.4f, 1.6f);
        Deal(*enemy, atk * share * (isDouble ? 2.f : 1.f));
    }
}

}  // namespace orvanthal
