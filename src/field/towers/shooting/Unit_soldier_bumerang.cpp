/*
 * Lets the scout throw while no Unit_mover is on his node. Make_bullet starts Throw as a detached
 * task, which takes the swing first and then makes the boomerang. The boomerang calls back into
 * Hit for the enemies it touches.
 */
#include "towers/shooting/Unit_soldier_bumerang.h"

#include "app/sound/Sound.h"
#include "battle/Battle.h"
#include "battle/fx/Effects.h"
#include "battle/units/Unit_mover.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "towers/shooting/Unit_soldier_bumerang_bullet.h"

namespace orvanthal {

void Unit_soldier_bumerang::SetAnimation_run() { anim->SetWhole("stateId", 1); }

void Unit_soldier_bumerang::SetAnimation_idle() { anim->SetWhole("stateId", 0); }

void Unit_soldier_bumerang::SetSprite_dir(float to_x, float /*to_y*/) {
    // Mirrors the soldier toward a target on his left; the same x counts as right.
    GetNode().Get("sprite/root/soldier").SetScale({to_x < GetNode().WorldPosition().x ? -1.f : 1.f, 1});
}

bool Unit_soldier_bumerang::Attack() { return !GetNode().Find<Unit_mover>() && AimingTower::Attack(); }

// One that falls while he takes his swing still gets the throw: others may stand there.
engine::Task<> Unit_soldier_bumerang::Throw(engine::Ref<Enemy> target) {
    constexpr float secondsToSwing = 0.2f;
    engine::Vec2 spot = target->trHitbox->WorldPosition();
    // Turns him before the hand is read below, as pos_shoot lies under the mirrored node.
    SetSprite_dir(spot.x, spot.y);
    Sound::Playsfx("shoot_bumerang");
    co_await WaitSeconds(secondsToSwing);
    // If the battle is paused when the swing ends, the throw is dropped.
    if (Battle::isPause) co_return;

    if (target) spot = target->trHitbox->WorldPosition();
    const engine::Vec2 hand = trShoot->WorldPosition();
    Shot::Make("new/bullet/26", hand).Add<Unit_soldier_bumerang_bullet>(*this, hand, spot);
}

void Unit_soldier_bumerang::Hit(Enemy& enemy) {
    // The boomerang reports whom it touches without asking whether he may be attacked.
    if (!unit->IsAbleToAttack(&enemy)) return;
    Effects::Show("new/fx/fx_hit", enemy.trHitbox->WorldPosition(), 1);
    Deal(enemy, stats().atk());
}

}  // namespace orvanthal
