#pragma once

#include "platform/physics/Collider.h"

namespace engine {

// Tells listeners which colliders begin to overlap theirs, still do, or no longer do. The physics library
// reports no contact between two moving triggers, so the overlaps of each step are compared with the last.
// Only this folder uses it.
class Triggers {
public:
    static void Step();
    static void Add(Collider& collider);
    // Whoever knew the collider hears of its end at once, while it can still be looked at.
    static void Remove(Collider& collider);

private:
    static void Compare(Collider& collider);
    static void End(Collider& collider, Collider& other);
    static void Forget(Collider& collider);
};

}  // namespace engine
