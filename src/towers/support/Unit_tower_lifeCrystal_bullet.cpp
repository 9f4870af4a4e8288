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
    constexpr float reach = 1;
    exp_speed += acceleration * engine::Clock::Delta();
    const engine::Vec2 pos_exp = tool::Pos_screenToWorld(engine::ScreenRoot::PixelsOf(*trExp).Center());
    if (!HomeIn(pos_exp, exp_speed, reach)) return;
    Battle_towerPoint::Increase_towerPointExp(tower->produce_life());
    SelfDestroy();
}

}  // namespace orvanthal
