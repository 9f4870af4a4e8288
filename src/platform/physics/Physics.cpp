#include "platform/physics/Physics.h"

#include <box2d/b2_dynamic_tree.h>

#include "platform/physics/PlacedShape.h"
#include "platform/physics/Triggers.h"

namespace engine {
namespace {

struct State {
    b2DynamicTree tree;
    std::vector<Collider*> moved;  // active, but no longer where the tree has them
};

State& state() {
    static State& instance = *new State;
    return instance;
}

// Hands every hit of a tree search to a function.
template <class Step>
struct Visitor {
    Step step;
    bool QueryCallback(int32 proxy) {
        step(proxy);
        return true;
    }
};

}  // namespace

std::vector<Collider*> Physics::OverlapPoint(Vec2 point, Layers layers) {
    return Overlap(PlacedShape::Circle(point, 0), layers);
}

std::vector<Collider*> Physics::OverlapCircle(Vec2 center, float radius, Layers layers) {
    return Overlap(PlacedShape::Circle(center, radius), layers);
}

std::vector<Collider*> Physics::RayCast(Vec2 from, Vec2 to, Layers layers) {
    return Overlap(PlacedShape::Segment(from, to), layers);
}

std::vector<Collider*> Physics::Overlap(const PlacedShape& shape, Layers layers) {
    State& s = state();
    for (Collider* collider : s.moved) {
        s.tree.MoveProxy(collider->proxy, collider->Placed().box, b2Vec2_zero);
        collider->isMoved = false;
    }
    s.moved.clear();

    std::vector<Collider*> found;
    Visitor visitor{[&](int32 proxy) {
        auto* collider = static_cast<Collider*>(s.tree.GetUserData(proxy));
        if (collider->layer.Meets(layers) && collider->Placed().Overlaps(shape)) found.push_back(collider);
    }};
    s.tree.Query(&visitor, shape.box);
    return found;
}

void Physics::Step() { Triggers::Step(); }

void Physics::Add(Collider& collider) {
    collider.isPlaced = false;  // it heard of no moves until now
    collider.proxy = state().tree.CreateProxy(collider.Placed().box, &collider);
    Triggers::Add(collider);
}

void Physics::Remove(Collider& collider) {
    State& s = state();
    if (collider.isMoved) std::erase(s.moved, &collider);
    collider.isMoved = false;
    s.tree.DestroyProxy(collider.proxy);
    collider.proxy = -1;
    collider.isPlaced = false;
    Triggers::Remove(collider);
}

void Physics::QueueMoved(Collider& collider) {
    collider.isMoved = true;
    state().moved.push_back(&collider);
}

}  // namespace engine
