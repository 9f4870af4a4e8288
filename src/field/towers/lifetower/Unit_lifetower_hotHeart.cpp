/*
 * Bursts at the target's last known feet and deals a share of the blow to attackable enemies
 * within the splash radius.
 */
#include "towers/lifetower/Unit_lifetower_hotHeart.h"

#include "app/sound/Sound.h"
#include "battle/units/Units.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "towers/Shot.h"

namespace orvanthal {

void Unit_lifetower_hotHeart::Play_sound() const {
    Sound::Play(Units::Clip("fireball_shoot", "fireball_shoot"));
}

void Unit_lifetower_hotHeart::Hit(const Impact& impact) {
    // Needs no living target: the burst comes even if it died in flight.
    Shot::Show_blast(impact.pos_feet, impact.splash_radius);
    for (const auto& enemy : Enemies::Get_enemiesAll()) {
        if (!lifetower->IsAbleToAttack(enemy.Get())) continue;
        const float distance = impact.pos_feet.Distance(enemy->Position());
        // The edge counts: at radius 10, distance 10 is burnt and 10.1 isn't.
        if (distance > impact.splash_radius) continue;
        const float share = Blow::FallOff(distance, impact.splash_radius, 0.1f);
        Blow{impact.blow.damage * share, impact.blow.critical_rate, "fire"}.Deal(*enemy);
    }
}

}  // namespace orvanthal
