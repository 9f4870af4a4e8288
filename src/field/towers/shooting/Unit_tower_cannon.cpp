/*
 * Lobs a ball at the place where the target stands, and deals the splash damage once the ball
 * reports its landing. Lob takes the ball, its size and its muzzle from the caller, so that
 * derived towers can share it.
 */
#include "towers/shooting/Unit_tower_cannon.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "enemies/skills/Skill_buffCondition.h"
#include "enemies/skills/Skill_trigger_tower.h"
#include "towers/shooting/Unit_tower_cannon_bullet.h"

namespace orvanthal {

void Unit_tower_cannon::Make_bullet(Enemy& target) {
    Lob("new/bullet/7", Shot::smallSize, trShoot->WorldPosition(), target);
}

void Unit_tower_cannon::Lob(std::string_view ballTemplate, float size, engine::Vec2 muzzle,
                            const Enemy& target) {
    engine::Node& ball = Shot::Make(ballTemplate, muzzle, size);
    ball.Rename("bullet_cannon");
    // The position is handed over once, so the ball doesn't follow an enemy that walks on.
    ball.Add<Unit_tower_cannon_bullet>(*this, muzzle, target.Position());
    Effects::Show("new/fx/fx_muzzle_cannon", muzzle, 1);
    Sound::Playsfx("shoot_cannon");
}

void Unit_tower_cannon::Hit_splash(engine::Vec2 center) {
    // Apply_dmg_cannon_count runs once for the whole blast, Apply_dmgCannonChance once for each
    // enemy, on its own share.
    const float atk = Skill_buffCondition::Apply_dmg_cannon_count(stats().atk());
    for (const auto& [enemy, share] : Splash(center, 0.2f)) {
        if (enemy) Deal(*enemy, Skill_trigger_tower::Apply_dmgCannonChance(atk * share));
    }
}

}  // namespace orvanthal
