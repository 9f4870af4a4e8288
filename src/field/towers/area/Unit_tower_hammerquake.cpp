/*
 * Starts a swing when the cool-down ends and lets the quake follow a second later. Attack doesn't
 * wait for it, so the next cool-down already runs during the swing.
 */
#include "towers/area/Unit_tower_hammerquake.h"

#include "app/sound/Sound.h"
#include "battle/Battle.h"
#include "battle/camera/ShakeCamera.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "platform/physics/Physics.h"

namespace orvanthal {

bool Unit_tower_hammerquake::Attack() {
    // With a cool-down shorter than the swing, the tower stays ready until the hammer is down.
    if (isAttackScheduled) return false;
    Swing().Detach();
    return true;
}

engine::Task<> Unit_tower_hammerquake::Swing() {
    constexpr float secondsToImpact = 1;  // as in its animation
    isAttackScheduled = true;
    Play_shoot();
    co_await WaitSeconds(secondsToImpact);
    // Cleared before the pause test, so a quake lost to a pause doesn't block the next swing.
    isAttackScheduled = false;
    if (!Battle::isPause) Quake();
}

void Unit_tower_hammerquake::Quake() {
    constexpr float drawnRadius = 30;
    const engine::Vec2 center = unit->trCenter->WorldPosition();
    const float range = stats().range();
    Effects::Show("new/fx/fx_quake", center, 1, range / drawnRadius);
    Sound::Playsfx("hammer_quake");
    ShakeCamera::Shake();
    for (const auto& enemy : Attackable(engine::Physics::OverlapCircle(center, range, Targets::Hitboxes()))) {
        // A hit box may touch the circle while the enemy's center lies outside.
        if (!enemy || enemy->trCenter->WorldPosition().Distance(center) > range) continue;
        // The stun goes first, because the enemy may be gone after Deal.
        Enemy_buff_stun::Put_on(*enemy, stats().stun(), "stun");
        Deal(*enemy, stats().atk());
    }
}

}  // namespace orvanthal
