/*
 * Shows ice, stuns, then deals the blow packed at firing; if the target died in flight, the shot
 * ends without effect.
 */
#include "towers/lifetower/Unit_lifetower_frostStone.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_stun.h"

namespace orvanthal {

void Unit_lifetower_frostStone::Play_sound() const { Sound::Playsfx("shoot_dagger"); }

void Unit_lifetower_frostStone::Hit(const Impact& impact) {
    if (!impact.enemy) return;
    Effects::Show("new/fx/fx_hit_ice", impact.pos_hitbox, 2);
    // Goes on before the blow, so the damage meets an enemy already stunned.
    Enemy_buff_stun::Put_on(*impact.enemy, 1, "ice");
    impact.blow.Deal(*impact.enemy);
}

}  // namespace orvanthal
