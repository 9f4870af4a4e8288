/*
 * Gives the physics layers for finding enemies, and the way back from a collider to its enemy.
 */
#include "towers/Targets.h"

#include "enemies/Enemy.h"
#include "platform/physics/Collider.h"

namespace orvanthal {

engine::Layers Targets::Bodies() {
    static const engine::Layers layer{"enemy"};
    return layer;
}

engine::Layers Targets::Hitboxes() {
    static const engine::Layers layer{"enemy_hitbox"};
    return layer;
}

Enemy* Targets::OwnerOf(const engine::Collider& collider) {
    // The Enemy sits on the parent node; without a parent the result is null.
    const engine::Node* parent = collider.GetNode().Parent();
    return parent ? parent->Find<Enemy>() : nullptr;
}

}  // namespace orvanthal
