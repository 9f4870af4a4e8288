/*
 * On each attack the crystal sends out one orb that carries no amount, only its link to the
 * crystal. The orb asks produce_life when it arrives, so the buff conditions of that moment count.
 */
#include "towers/support/Unit_tower_lifeCrystal.h"

#include "app/sound/Sound.h"
#include "battle/fx/Identifier_trShoot.h"
#include "enemies/skills/Skill_buffCondition.h"
#include "towers/support/Unit_tower_lifeCrystal_bullet.h"

namespace orvanthal {

float Unit_tower_lifeCrystal::produce_life() const {
    return Skill_buffCondition::Apply_towerpoint_lifecrystal_count(stats().produce_life());
}

void Unit_tower_lifeCrystal::Set_up() {
    // The first marker below the tower is the muzzle, so its node tree needs at least one.
    trShoot = GetNode().FindAllBelow<Identifier_trShoot>().at(0)->GetNode();
}

bool Unit_tower_lifeCrystal::Attack() {
    Play_shoot();
    Shot::Make("new/bullet/2", trShoot->WorldPosition(), Shot::smallSize)
        .Add<Unit_tower_lifeCrystal_bullet>(*this);
    Sound::Playsfx("shoot_get_exp");
    return true;
}

}  // namespace orvanthal
