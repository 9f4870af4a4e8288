/*
 * Moves a bolt along its own right side until it is outside the field. The trigger callback hands
 * enemies to the tower and may turn the bolt, and the next Move follows the new direction.
 */
#include "towers/shooting/Unit_tower_crossbow_bullet.h"

#include "battle/map/Map.h"
#include "platform/random/Random.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_crossbow.h"

namespace orvanthal {

Unit_tower_crossbow_bullet::Unit_tower_crossbow_bullet(Unit_tower_crossbow& crossbow)
    : Shot(crossbow), tower(crossbow), field(Map::field()) {}

void Unit_tower_crossbow_bullet::Move() {
    engine::Node& bolt = GetNode();
    bolt.SetWorldPosition(bolt.WorldPosition() +
                          bolt.Right() * tower->stats().bullet_speed() * engine::Clock::Delta());
    if (!field.Contains(bolt.WorldPosition())) SelfDestroy();
}

void Unit_tower_crossbow_bullet::onTriggerEnter(engine::Collider& other) {
    constexpr float widestTurn = 100;
    Enemy* enemy = Targets::OwnerOfHitbox(other);
    if (!enemy || !tower) return;
    // The turn is added to the present rotation: from 30 degrees the bolt can end up anywhere
    // between -70 and 130. The enemy that turned it is still hit.
    if (tower->IsDeflectedBy(*enemy))
        GetNode().SetRotation(GetNode().Rotation() + engine::Random::Between(-widestTurn, widestTurn));
    tower->Hit(*enemy);
}

}  // namespace orvanthal
