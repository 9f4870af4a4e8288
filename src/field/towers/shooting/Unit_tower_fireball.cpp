/*
 * Throws balls in a fan around the direction of the target's hitbox, each on a fixed course, and
 * deals the full atk to what a ball overlaps whenever that ball calls Hit.
 */
#include "towers/shooting/Unit_tower_fireball.h"

#include <array>

#include "enemies/Enemy.h"
#include "platform/physics/Collider.h"
#include "towers/shooting/Unit_tower_fireball_bullet.h"

namespace orvanthal {

void Unit_tower_fireball::Set_up() {
    Aim_from("sprite/pos_shoot", *unit->trCenter);
    Load_shootSound("fireball_shoot");
}

void Unit_tower_fireball::Make_bullet(Enemy& target) {
    constexpr std::array<float, 6> fan{0, 15, -15, 30, -30, 45};  // further balls fly with the first
    const engine::Vec2 muzzle = trShoot->WorldPosition();
    const float aim = Shot::DegreesOf(target.trHitbox->WorldPosition() - muzzle);
    // With three balls and an aim of 90 degrees, they fly at 90, 105 and 75.
    for (int index = 0; index < stats().bullet_count(); ++index) {
        const float degrees = aim + (index < std::ssize(fan) ? fan[static_cast<size_t>(index)] : 0);
        engine::Node& ball = Shot::Make("new/bullet/8", muzzle);
        ball.Rename("bullet_fireball");
        ball.SetRotation(degrees + 90);  // it is drawn flying down
        // The way of flight is the ball's downward side: at 0 degrees, the added 90 turns its top
        // to the left, so its bottom points right, at the target.
        ball.Add<Unit_tower_fireball_bullet>(*this, muzzle, -ball.Up());
    }
}

void Unit_tower_fireball::Hit(const engine::Collider& ball) {
    for (const auto& enemy : Attackable(ball.Overlapping(Targets::Hitboxes()))) {
        if (enemy) Deal(*enemy, stats().atk());
    }
}

}  // namespace orvanthal
