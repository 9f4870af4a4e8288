/*
 * Runs the cool-down of a life tower and fires when it is over. The update fills timer_atk and the
 * bar, Attack picks the target, and Shoot packs target, positions and stats into an Impact that
 * travels with the shot. The shot hands it back through Hit, where the concrete weapon decides the
 * effect.
 */
#include "towers/lifetower/LifetowerWeapon.h"

#include "battle/Battle.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "platform/animation/Animator.h"
#include "platform/time/Clock.h"
#include "towers/lifetower/LifetowerShot.h"
#include "towers/lifetower/Lifetower_progress_coolAtk.h"

namespace orvanthal {

void LifetowerWeapon::start() {
    engine::Node& node = GetNode();
    lifetower = node.Get<Lifetower>();
    trShoot = node.Get("sprite/body/crystal/pos_shoot");
    anim = node.Get<engine::Animator>();
    bar = node.Find<Lifetower_progress_coolAtk>();
}

void LifetowerWeapon::update() {
    // The cool-down stands still during a pause or a stun.
    if (Battle::isPause || lifetower->stats->is_myStun) return;
    const float cool_atk = lifetower->stats->cool_atk();
    timer_atk += engine::Clock::Delta();
    if (bar) bar->SetUI_bar(timer_atk / cool_atk);
    // Without a target the timer isn't reset, so Attack tries again on the next step; at 3 seconds
    // of 2 the bar gets 1.5.
    if (timer_atk >= cool_atk) Attack();
}

void LifetowerWeapon::Attack() {
    Enemy* target = lifetower->Get_enemyInRange();
    if (!target || !IsTargetInRange(*target)) return;
    // Resets before the cloaking check, so a cloaked target uses up the cool-down without a shot.
    timer_atk = 0;
    if (lifetower->stats->range() > 0 && !target->stats->is_cloaking) Shoot(*target);
}

bool LifetowerWeapon::IsTargetInRange(const Enemy& target) const {
    return GetNode().WorldPosition().Distance(target.Position()) <= lifetower->stats->range();
}

void LifetowerWeapon::Shoot(Enemy& target) {
    const Lifetower_stat& stats = *lifetower->stats;
    // The splash radius comes from the weapon's virtual method, not straight from the stat:
    // without an override it is 0.
    const Impact impact{.enemy = target,
                        .pos_hitbox = target.trHitbox->WorldPosition(),
                        .pos_feet = target.Position(),
                        .blow = {stats.atk(), stats.critical_rate(), lifetower->tower_key},
                        .splash_radius = splash_radius()};
    engine::Node& shot = Shot::Make("new/bullet/" + std::to_string(lifetower->towerId),
                                    trShoot->WorldPosition(), Shot::smallSize);
    shot.SetRotation(Shot::DegreesOf(impact.pos_hitbox - shot.WorldPosition()));
    shot.Add<LifetowerShot>(*this, impact, stats.bullet_speed());
    anim->Play("shoot", true);
    Play_sound();
}

}  // namespace orvanthal
