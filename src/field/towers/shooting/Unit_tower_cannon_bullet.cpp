/*
 * Flies a ball along an arc computed from the time elapsed, not from its last position. On arrival
 * it shows the blast and has the tower deal the splash at the end point.
 */
#include "towers/shooting/Unit_tower_cannon_bullet.h"

#include <algorithm>
#include <numbers>

#include "app/sound/Sound.h"
#include "battle/camera/ShakeCamera.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_cannon.h"

namespace orvanthal {

Unit_tower_cannon_bullet::Unit_tower_cannon_bullet(Unit_tower_cannon& cannon, engine::Vec2 muzzle,
                                                   engine::Vec2 spot)
    : Shot(cannon), tower(cannon), pos_start(muzzle), pos_end(spot) {
    // The flight time stays 0, so the first Move hits at once and never divides by it.
    if (muzzle == spot) return;  // it has arrived
    // With a range of 100 and a speed of 50, a spot at 40 takes 2 seconds, and one at 150 takes 3.
    seconds = std::max(muzzle.Distance(spot), cannon.stats().range()) / cannon.stats().bullet_speed();
}

void Unit_tower_cannon_bullet::Move() {
    timeElapsed += engine::Clock::Delta();
    if (timeElapsed >= seconds) return Hit();

    constexpr float height = 20;
    const float t = timeElapsed / seconds;
    // The lift is 0 at both ends and reaches 20 halfway, at t = 0.5.
    const engine::Vec2 lift{0, height * std::sin(t * std::numbers::pi_v<float>)};
    const engine::Vec2 position = pos_start + (pos_end - pos_start) * t + lift;
    // The ball must turn before it moves, as its direction is the step from the old position to
    // the new.
    Face(position - GetNode().WorldPosition());
    GetNode().SetWorldPosition(position);
}

void Unit_tower_cannon_bullet::Hit() {
    Show_blast(pos_end, tower->stats().splash_radius());
    Sound::Playsfx("hit_impact_ground");
    ShakeCamera::Shake();
    tower->Hit_splash(pos_end);
    SelfDestroy();
}

}  // namespace orvanthal
