/*
 * Flies the boomerang out and back in two legs. Move advances journeyProgress from 0 to 1 on a
 * leg, Place turns it and the direction into a point on the ellipse, and Hit_touched compares the
 * enemies touched there with those of the step before. New ones go to the thrower's Hit, which
 * deals the damage.
 */
#include "towers/shooting/Unit_soldier_bumerang_bullet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "enemies/Enemy.h"
#include "platform/physics/CircleCollider.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_soldier_bumerang.h"

namespace orvanthal {

Unit_soldier_bumerang_bullet::Unit_soldier_bumerang_bullet(Unit_soldier_bumerang& thrower, engine::Vec2 hand,
                                                           engine::Vec2 spot)
    : Shot(thrower), soldier(thrower), pos_start(hand), pos_target(spot) {}

void Unit_soldier_bumerang_bullet::Move() {
    constexpr float legsPerUnit = 0.015f;  // near or far, a leg takes the same time
    // At bullet_speed 100 a leg takes 1 / 1.5, about 0.67 seconds.
    journeyProgress += engine::Clock::Delta() * soldier->stats().bullet_speed() * legsPerUnit;
    if (journeyProgress >= 1) {
        if (!goingToTarget) return SelfDestroy();
        goingToTarget = false;
        // The overshoot is dropped, so the way back starts exactly at pos_target.
        journeyProgress = 0;
    }
    GetNode().SetWorldPosition(Place());
    Hit_touched();
}

// To the left or to the right, it goes out above the straight way and comes back below it.
engine::Vec2 Unit_soldier_bumerang_bullet::Place() const {
    constexpr float arcHeight = 7;
    const engine::Vec2 half = (pos_target - pos_start) * 0.5f;
    // The sign makes aside point down whether it flies left or right: from (0, 0) to (10, 0) it is
    // (0, -7), so the way out passes (5, 7) and the way back (5, -7).
    const engine::Vec2 aside =
        engine::Vec2{-half.y, half.x}.Normalized() * (half.x > 0 ? -arcHeight : arcHeight);
    const float angle = journeyProgress * std::numbers::pi_v<float>;
    const engine::Vec2 fromMiddle = half * std::cos(angle) + aside * std::sin(angle);
    return pos_start + half + fromMiddle * (goingToTarget ? -1.f : 1.f);
}

void Unit_soldier_bumerang_bullet::Hit_touched() {
    const Targets::List before = std::exchange(touched, {});
    for (const auto* hitbox : GetNode().Get<engine::CircleCollider>().Overlapping(Targets::Hitboxes()))
        touched.emplace_back(Targets::OwnerOf(*hitbox));
    for (const auto& enemy : touched) {
        // Who lost touch for a step counts as new and is hit again.
        if (enemy && std::ranges::count(before, enemy) == 0) soldier->Hit(*enemy);
    }
}

}  // namespace orvanthal
