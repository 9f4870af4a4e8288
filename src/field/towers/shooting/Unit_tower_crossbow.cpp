/*
 * Shoots whenever an attackable body overlaps the strip, without choosing a target: the strip only
 * answers whether to shoot, and the arrow node gives the direction. The bolt then calls Hit for
 * each enemy that it enters, and asks IsDeflectedBy whether to turn.
 */
#include "towers/shooting/Unit_tower_crossbow.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/units/Units.h"
#include "data/battle/json_enemy.h"
#include "enemies/Enemy.h"
#include "platform/physics/BoxCollider.h"
#include "towers/shooting/Unit_tower_crossbow_bullet.h"

namespace orvanthal {

void Unit_tower_crossbow::Set_up() {
    strip = GetNode().Get<engine::BoxCollider>("col_hit");
    trShoot = GetNode().Get("sprite/pin/body/pos_shoot");
    trArrow = GetNode().Get("sprite/pin/body/arrow");
    Load_shootSound("spear_swing");
    clip_string = Units::Clip(unit->tower_key + "_shoot_1", "bow_release");
}

bool Unit_tower_crossbow::Attack() {
    if (Attackable(strip->Overlapping(Targets::Bodies())).empty()) return false;
    Shoot();
    return true;
}

void Unit_tower_crossbow::Shoot() {
    Play_shoot();
    Sound::Play(clip_string);
    Make_bullet();
}

void Unit_tower_crossbow::Make_bullet() {
    engine::Node& bolt = Shot::Make("new/bullet/29", trShoot->WorldPosition());
    bolt.Rename("bullet_crossbow");
    // A bolt flies along its own right side, so this rotation is all that sets its course.
    bolt.SetRotation(Shot::DegreesOf(trArrow->Right()));
    bolt.Add<Unit_tower_crossbow_bullet>(*this);
}

void Unit_tower_crossbow::Hit(Enemy& enemy) {
    // The strip is filtered before the shot, but the bolt can enter others on its way, so each
    // enemy is tested again here.
    if (!unit->IsAbleToAttack(&enemy)) return;
    Effects::Show("new/fx/fx_hit", enemy.trHitbox->WorldPosition(), 1);
    Deal(enemy, stats().atk());
}

bool Unit_tower_crossbow::IsDeflectedBy(const Enemy& enemy) const {
    // Get_refraction is asked only for enemies with is_refraction set, and its answer must be the
    // key of this tower.
    return enemy.stats->is_refraction && json_enemy::Get_refraction(enemy.enemy_id) == unit->tower_key;
}

}  // namespace orvanthal
