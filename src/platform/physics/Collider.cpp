/*
 * Ties a shape to its node. A move or a new outline only marks the placed shape as stale and
 * queues the collider; the next question that needs the shape works it out. Enabling lists it for
 * searches and triggers, disabling takes it out of both.
 */
#include "platform/physics/Collider.h"

#include "platform/physics/Physics.h"
#include "platform/physics/PlacedShape.h"
#include "platform/physics/Triggers.h"
#include "platform/scene/Attributes.h"

namespace engine {

Collider::Collider() : placed(std::make_unique<PlacedShape>()) {}
// The copy takes the settings only: it has its own shape and starts out unlisted, without
// contacts.
Collider::Collider(const Collider& o)
    : Component(o), layer(o.layer), heard(o.heard), placed(std::make_unique<PlacedShape>()) {}
Collider::~Collider() = default;

void Collider::SetLayer(std::string_view name) {
    const bool isListed = proxy >= 0;
    // The tree is found by the layer, so the collider must leave the old one before the layer
    // changes.
    if (isListed) Physics::Unlist(*this);
    layer = Layers(name);
    if (isListed) Physics::List(*this);
}

const PlacedShape& Collider::Placed() const {
    if (!isPlaced) {
        const Outline outline = LocalOutline();
        placed->Place(outline.corners, outline.count, outline.radius, GetNode().World());
        // Only an active collider hears of its node's moves.
        isPlaced = IsRunning();
    }
    return *placed;
}

Rect Collider::Bounds() const { return Placed().Bounds(); }

bool Collider::Contains(Vec2 point) const { return Placed().Overlaps(PlacedShape::Circle(point, 0)); }

bool Collider::IsTouching(const Collider& other) const {
    return IsRunning() && other.IsRunning() && Placed().Overlaps(other.Placed());
}

Collider::Separation Collider::SeparationTo(const Collider& other) const {
    return Placed().SeparationTo(other.Placed());
}

std::vector<Collider*> Collider::Overlapping(Layers layers) const {
    std::vector<Collider*> found = Physics::Overlap(Placed(), layers);
    std::erase(found, this);
    return found;
}

void Collider::onEnable() {
    isPlaced = false;  // it heard of no moves until now
    Physics::List(*this);
    Triggers::Add(*this);
}

void Collider::onDisable() {
    isPlaced = false;
    Physics::Unlist(*this);
    Triggers::Remove(*this);
}

void Collider::onMoved() {
    isPlaced = false;
    // Queued once, however often it moves before the next search; an unlisted collider has no box
    // in a tree to correct.
    if (proxy >= 0 && !isMoved) Physics::QueueMoved(*this);
}

void Collider::Read(const Attributes& attributes) {
    if (attributes.Has("layer")) SetLayer(attributes.Text("layer"));
    if (attributes.Has("hears")) SetHeard(Layers(attributes.Text("hears")));
}

}  // namespace engine
