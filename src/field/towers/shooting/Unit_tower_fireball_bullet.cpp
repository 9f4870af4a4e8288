/*
 * Places a ball by its total distance from the muzzle, and has the tower hurt what it overlaps at
 * intervals on the way. Once past the range, it vanishes with an effect and without a last hit.
 */
#include "towers/shooting/Unit_tower_fireball_bullet.h"

#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/physics/CircleCollider.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_fireball.h"

namespace orvanthal {

Unit_tower_fireball_bullet::Unit_tower_fireball_bullet(Unit_tower_fireball& thrower, engine::Vec2 muzzle,
                                                       engine::Vec2 direction)
    : Shot(thrower), tower(thrower), pos_start(muzzle), dir(direction) {}

void Unit_tower_fireball_bullet::Move() {
    distance += engine::Clock::Delta() * tower->stats().bullet_speed();
    GetNode().SetWorldPosition(pos_start + dir * distance);
    if (distance > tower->stats().range()) {
        Disapear();
    } else {
        Check_dotDmg();
    }
}

void Unit_tower_fireball_bullet::Check_dotDmg() {
    constexpr float cool_dotDmg = 0.15f;
    // The timer starts empty, so a new ball doesn't hurt at once. At 0.1 seconds a frame, two
    // frames fill it to 0.2 and the third one hits, then starts again from 0.
    if (dotTimer < cool_dotDmg) {
        dotTimer += engine::Clock::Delta();
        return;
    }
    dotTimer = 0;
    tower->Hit(GetNode().Get<engine::CircleCollider>());
}

void Unit_tower_fireball_bullet::Disapear() {
    Effects::Show("new/bullet/8_disapear", GetNode().WorldPosition(), 1);
    SelfDestroy();
}

}  // namespace orvanthal
