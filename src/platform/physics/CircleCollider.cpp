/*
 * Keeps a circle as a single corner with a radius around it; each change goes through Reshape, so
 * that the placed shape is made anew.
 */
#include "platform/physics/CircleCollider.h"

#include "platform/scene/Attributes.h"

namespace engine {

void CircleCollider::SetRadius(float newRadius) {
    radius = newRadius;
    Reshape();
}

void CircleCollider::SetOffset(Vec2 newOffset) {
    offset = newOffset;
    Reshape();
}

void CircleCollider::Read(const Attributes& attributes) {
    Collider::Read(attributes);
    SetRadius(attributes.Number("radius", radius));
    SetOffset(attributes.Pair("offset", offset));
}

}  // namespace engine
