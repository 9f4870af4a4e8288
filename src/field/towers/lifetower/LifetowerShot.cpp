/*
 * Homes in on the last known hitbox position and, on arrival, hands the payload to the weapon's
 * Hit.
 */
#include "towers/lifetower/LifetowerShot.h"

#include "enemies/Enemy.h"

namespace orvanthal {

void LifetowerShot::Move() {
    // An empty enemy tells Hit that the target died; both positions then stay as last seen.
    if (impact.enemy && impact.enemy->isDead) impact.enemy = nullptr;
    if (impact.enemy) {
        impact.pos_hitbox = impact.enemy->trHitbox->WorldPosition();
        impact.pos_feet = impact.enemy->Position();
    }
    constexpr float reach = 1.5f;
    if (!HomeIn(impact.pos_hitbox, bullet_speed, reach)) return;
    tower->Hit(impact);
    SelfDestroy();
}

}  // namespace orvanthal
