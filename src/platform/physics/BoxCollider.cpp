/*
 * Keeps a box's size and offset and reshapes the collider whenever one of them changes.
 */
#include "platform/physics/BoxCollider.h"

#include "platform/scene/Attributes.h"

namespace engine {

void BoxCollider::SetSize(Vec2 newSize) {
    size = newSize;
    Reshape();
}

void BoxCollider::SetOffset(Vec2 newOffset) {
    offset = newOffset;
    Reshape();
}

void BoxCollider::Read(const Attributes& attributes) {
    Collider::Read(attributes);
    SetSize(attributes.Pair("size", size));
    SetOffset(attributes.Pair("offset", offset));
}

Collider::Outline BoxCollider::LocalOutline() const {
    // The corners go around the box, as PlacedShape takes each pair of neighbours for a side.
    const Vec2 half = size / 2;
    return {
        {offset - half, offset + Vec2{half.x, -half.y}, offset + half, offset + Vec2{-half.x, half.y}}, 4, 0};
}

}  // namespace engine
