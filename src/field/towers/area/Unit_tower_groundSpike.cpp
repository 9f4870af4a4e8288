/*
 * Strikes everyone on the area at once, and stays ready while nobody is reached. Subclasses narrow
 * the choice with Reaches and add to the hit with Prick.
 */
#include "towers/area/Unit_tower_groundSpike.h"

#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/physics/BoxCollider.h"

namespace orvanthal {

void Unit_tower_groundSpike::Set_up() {
    area = GetNode().Get<engine::BoxCollider>("col_unit");
    Load_shootSound("spike_strike");
}

bool Unit_tower_groundSpike::Attack() {
    Targets::List enemies = Attackable(area->Overlapping(Targets::Bodies()));
    // Filtered before the empty test, so one who is out of reach doesn't use up the strike.
    std::erase_if(enemies, [this](const auto& enemy) { return !Reaches(*enemy); });
    if (enemies.empty()) return false;
    Play_shoot();
    for (const auto& enemy : enemies) {
        if (!enemy) continue;
        // Shown before the damage, after which the enemy may be gone.
        Effects::Show("new/fx/fx_hit", enemy->trHitbox->WorldPosition(), 1);
        Deal(*enemy, stats().atk());
        if (enemy) Prick(*enemy);
    }
    return true;
}

}  // namespace orvanthal
