/*
 * Gives the arrows a hit of their own: setup loads three hit sounds, and an arriving arrow shows
 * an effect, plays one of the sounds at random, deals its damage and then tries to freeze.
 */
#include "towers/shooting/Unit_tower_arrow_ice.h"

#include <string>

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "platform/random/Whim.h"

namespace orvanthal {

void Unit_tower_arrow_ice::Set_up() {
    Unit_tower_arrow::Set_up();
    for (size_t i = 0; i < clips_hit.size(); ++i) {
        const std::string digit = std::to_string(i);
        // For i = 1 this asks for the tower key with "_hit1", and for "ice_hit_1".
        clips_hit[i] = Units::Clip(unit->tower_key + "_hit" + digit, "ice_hit_" + digit);
    }
}

void Unit_tower_arrow_ice::Strike(Enemy& target) {
    Effects::Show("new/fx/fx_hit_ice", target.trHitbox->WorldPosition(), 2);
    Sound::Play(clips_hit[static_cast<size_t>(engine::Whim::Whole(0, static_cast<int>(clips_hit.size())))]);
    Deal(target, stats().atk());
    // The freeze follows the damage, and Ice also asks the unit whether it may freeze this enemy.
    if (isEnemyDetected()) Ice(target);
}

void Unit_tower_arrow_ice::Ice(Enemy& enemy) {
    if (unit->IsAbleToIce(&enemy)) Enemy_buff_stun::Put_on(enemy, stats().ice(), "ice");
}

}  // namespace orvanthal
