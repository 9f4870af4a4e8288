#pragma once

#include <vector>

#include "platform/base/Vec2.h"
#include "platform/physics/Layers.h"

namespace engine {

class Collider;
struct PlacedShape;

// Finds colliders in the world and tells their nodes who overlaps whom (Component::onTriggerEnter, …Stay,
// …Exit). All answers are of this moment: nodes moved a line before are where they should be.
class Physics {
public:
    static std::vector<Collider*> OverlapPoint(Vec2 point, Layers layers);
    static std::vector<Collider*> OverlapCircle(Vec2 center, float radius, Layers layers);
    // The colliders that a straight way crosses.
    static std::vector<Collider*> RayCast(Vec2 from, Vec2 to, Layers layers);

    // Compares the overlaps with those of the last step. Called by the loop after the fixed updates.
    static void Step();

private:
    friend class Collider;

    static std::vector<Collider*> Overlap(const PlacedShape& shape, Layers layers);
    static void List(Collider& collider);
    static void Unlist(Collider& collider);
    static void QueueMoved(Collider& collider);
};

}  // namespace engine
