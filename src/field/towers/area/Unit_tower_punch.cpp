/*
 * Gathers the attackable enemies in its area once, then goes through them with a hit effect,
 * damage and, where allowed, a push.
 */
#include "towers/area/Unit_tower_punch.h"

#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/physics/CircleCollider.h"

namespace orvanthal {

void Unit_tower_punch::Set_up() {
    area = GetNode().Get<engine::CircleCollider>("col_hit");
    Load_shootSound("punch_swing");
}

bool Unit_tower_punch::Attack() {
    const Targets::List enemies = Attackable(area->Overlapping(Targets::Bodies()));
    if (enemies.empty()) return false;
    Play_shoot();
    const engine::Vec2 center = unit->trCenter->WorldPosition();
    for (const auto& enemy : enemies) {
        // The list is taken before the first blow, so an entry may be empty by its turn.
        if (!enemy) continue;
        Effects::Show("new/fx/fx_hit", enemy->trHitbox->WorldPosition(), 1);
        Deal(*enemy, stats().atk());
        // ApplyForce gets the tower's centre, not a direction.
        if (unit->IsAbleToKnockback(enemy.Get())) enemy->ApplyForce(center.x, center.y);
    }
    return true;
}

}  // namespace orvanthal
