/*
 * Slows a pushed node down and moves it on by its velocity in each fixed step.
 */
#include "platform/physics/Body.h"

#include "platform/scene/Attributes.h"
#include "platform/time/Clock.h"

namespace engine {

void Body::fixedUpdate() {
    if (velocity == Vec2{}) return;
    // Dividing, unlike subtracting a share, can't turn the velocity around, however large the
    // damping is.
    velocity = velocity / (1 + damping * Clock::fixedStep);
    GetNode().SetWorldPosition(GetNode().WorldPosition() + velocity * Clock::fixedStep);
}

void Body::Read(const Attributes& attributes) { damping = attributes.Number("damping", damping); }

}  // namespace engine
