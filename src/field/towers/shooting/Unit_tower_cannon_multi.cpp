/*
 * Replaces the cannon's single shot with a salvo: Attack takes the nearest attackable enemies and
 * fires a ball at each that is in range, but calls Play_shoot once for all.
 */
#include "towers/shooting/Unit_tower_cannon_multi.h"

#include <algorithm>

#include "enemies/Enemy.h"
#include "platform/physics/Physics.h"

namespace orvanthal {

void Unit_tower_cannon_multi::Set_up() {
    Unit_tower_cannon::Set_up();
    // The first barrel is a copy of trShoot, so the cannon's own setup has to run before this.
    muzzles = {trShoot, GetNode().Get("sprite/pos_shoot_left"), GetNode().Get("sprite/pos_shoot_right")};
}

bool Unit_tower_cannon_multi::Attack() {
    bool hasShot = false;
    for (const auto& enemy : Nearest_enemies()) {
        if (!IsTargetInRange(*enemy)) continue;
        Make_bullet(*enemy);
        hasShot = true;
    }
    if (hasShot) Play_shoot();
    return hasShot;
}

// One for each ball, the nearest first.
Targets::List Unit_tower_cannon_multi::Nearest_enemies() const {
    const engine::Vec2 center = trCenter->WorldPosition();
    Targets::List enemies =
        Attackable(engine::Physics::OverlapCircle(center, stats().range(), Targets::Bodies()));
    // Squared distances sort like the distances themselves, and enemies equally far away keep
    // their order.
    std::ranges::stable_sort(enemies, {},
                             [&](const auto& enemy) { return (enemy->Position() - center).LengthSquared(); });
    // Without the minimum, a bullet_count above the number of enemies would add empty entries,
    // which Attack dereferences.
    enemies.resize(std::min(enemies.size(), static_cast<size_t>(stats().bullet_count())));
    return enemies;
}

void Unit_tower_cannon_multi::Make_bullet(Enemy& target) {
    // The count runs on between salvos: with two balls each, the first salvo uses barrels 0 and 1,
    // the next 2 and 0.
    Lob("new/bullet/4", 1, muzzles[ballsFired++ % muzzles.size()]->WorldPosition(), target);
}

void Unit_tower_cannon_multi::Hit_splash(engine::Vec2 center) {
    for (const Caught& caught : Splash(center, 1)) {
        if (caught.enemy) Deal(*caught.enemy, stats().atk());
    }
}

}  // namespace orvanthal
