/*
 * The orb speeds up along a nominal way and covers the same share of the real gap to the bar,
 * which it looks up anew at each step. On arrival it pays the experience and ends.
 */
#include "towers/support/Unit_tower_lifeCrystal_bullet.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle_towerPoint.h"
#include "platform/time/Clock.h"
#include "platform/ui/ScreenRoot.h"
#include "towers/support/Unit_tower_lifeCrystal.h"

namespace orvanthal {

Unit_tower_lifeCrystal_bullet::Unit_tower_lifeCrystal_bullet(Unit_tower_lifeCrystal& crystal)
    : Shot(crystal), tower(crystal), trExp(v::trHud_ingame().Get("top/towerPoint")) {}

void Unit_tower_lifeCrystal_bullet::Move() {
    constexpr float acceleration = 42;
    exp_speed += acceleration * engine::Clock::Delta();
    const float step = exp_speed * engine::Clock::Delta();
    // This also keeps the share below under 1, so the orb can't overshoot.
    if (step >= wayLeft) return Deliver();

    const engine::Vec2 pos_exp = tool::Pos_screenToWorld(engine::ScreenRoot::PixelsOf(*trExp).Center());
    const engine::Vec2 position = GetNode().WorldPosition();
    Face(pos_exp - position);
    // With 120 left, a step of 12 covers a tenth of the real gap.
    GetNode().SetWorldPosition(position + (pos_exp - position) * (step / wayLeft));
    wayLeft -= step;
}

void Unit_tower_lifeCrystal_bullet::Deliver() {
    Battle_towerPoint::Increase_towerPointExp(tower->produce_life());
    SelfDestroy();
}

}  // namespace orvanthal
