/*
 * Shows a hit and deals the blow packed at firing.
 */
#include "towers/lifetower/Unit_lifetower_lightCrystal.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"

namespace orvanthal {

void Unit_lifetower_lightCrystal::Play_sound() const { Sound::Playsfx("shoot_bow"); }

void Unit_lifetower_lightCrystal::Hit(const Impact& impact) {
    // Empty when the target died in flight; the shot then ends without effect.
    if (!impact.enemy) return;
    Effects::Show("new/fx/fx_hit", impact.pos_hitbox, 1);
    impact.blow.Deal(*impact.enemy);
}

}  // namespace orvanthal
