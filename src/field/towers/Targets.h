#pragma once

#include <vector>

#include "platform/physics/Layers.h"
#include "platform/scene/Ref.h"

namespace engine {
class Collider;
}

namespace orvanthal {

class Enemy;

// Finds the enemies behind colliders. An enemy has two: its body, for ranges and areas, and its hit box, at
// which shots aim.
class Targets {
public:
    // Handles, because a hit may kill, split or change any of them while the list is walked.
    using List = std::vector<engine::Ref<Enemy>>;

    static engine::Layers Bodies();
    static engine::Layers Hitboxes();

    static Enemy* OwnerOf(const engine::Collider& collider);        // nullptr when it is no enemy's
    static Enemy* OwnerOfHitbox(const engine::Collider& collider);  // nullptr when it is no hit box
};

}  // namespace orvanthal
