/*
 * Maps colliders to enemies by layer and by their place in the node tree.
 */
#include "towers/Targets.h"

#include "enemies/Enemy.h"
#include "platform/physics/Collider.h"

namespace orvanthal {

engine::Layers Targets::Bodies() {
    // Static, so the layer is built from its name only once.
    static const engine::Layers layer{"enemy"};
    return layer;
}

engine::Layers Targets::Hitboxes() {
    static const engine::Layers layer{"enemy_hitbox"};
    return layer;
}

Enemy* Targets::OwnerOf(const engine::Collider& collider) {
    const engine::Node* parent = collider.GetNode().Parent();
    // The collider sits on a child node, so the enemy is looked for on its parent.
    return parent ? parent->Find<Enemy>() : nullptr;
}

Enemy* Targets::OwnerOfHitbox(const engine::Collider& collider) {
    return collider.GetLayer() == Hitboxes() ? OwnerOf(collider) : nullptr;
}

}  // namespace orvanthal
