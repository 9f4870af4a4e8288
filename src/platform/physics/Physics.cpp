/*
 * Keeps the active colliders in one Box2D tree for each layer and answers searches in two steps:
 * the tree finds boxes that may touch, then the placed shapes decide. Moved colliders wait in a
 * queue, and Overlap, which all searches go through, brings the trees up to date first. Many moves
 * between two searches so cost one update.
 */
#include "platform/physics/Physics.h"

#include <box2d/b2_dynamic_tree.h>

#include <array>
#include <utility>

#include "platform/base/Memory.h"
#include "platform/physics/PlacedShape.h"
#include "platform/physics/Triggers.h"

namespace engine {
namespace {

struct State {
    std::array<b2DynamicTree, Layers::most> trees;  // one for each layer
    std::vector<Collider*> moved;                   // active, but no longer where their tree has them
};

State& state() {
    static State& instance = *new State;
    return instance;
}

b2DynamicTree& treeOf(const Collider& collider) {
    int number = 0;
    // SetLayer takes a single name, so there is at most one layer to visit.
    collider.GetLayer().ForEach([&](int layer) { number = layer; });
    return state().trees[static_cast<size_t>(number)];
}

// Hands every hit of a tree search to a function.
template <class Step>
struct Visitor {
    Step step;
    bool QueryCallback(int32 proxy) {
        step(proxy);
        // True lets the tree go on to the next hit.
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

// Tests the way as a shape with two corners, so the hits come in no order along it.
std::vector<Collider*> Physics::RayCast(Vec2 from, Vec2 to, Layers layers) {
    return Overlap(PlacedShape::Segment(from, to), layers);
}

std::vector<Collider*> Physics::Overlap(const PlacedShape& shape, Layers layers) {
    std::vector<Collider*>& moved = state().moved;
    for (size_t i = 0; i < moved.size(); ++i) {
        if (i + 8 < moved.size()) Memory::SendFor(moved[i + 8]);
        // The node and the shape are reached through the collider, which was sent for four rounds
        // earlier.
        if (i + 4 < moved.size()) {
            Memory::SendFor(&moved[i + 4]->GetNode());
            Memory::SendFor(moved[i + 4]->placed.get());
        }
        treeOf(*moved[i]).MoveProxy(moved[i]->proxy, moved[i]->Placed().box, b2Vec2_zero);
        moved[i]->isMoved = false;
    }
    moved.clear();

    std::vector<Collider*> found;
    layers.ForEach([&](int layer) {
        const b2DynamicTree& tree = state().trees[static_cast<size_t>(layer)];
        Visitor visitor{[&](int32 proxy) {
            auto* collider = static_cast<Collider*>(tree.GetUserData(proxy));
            // The tree keeps its boxes a little larger than they were given, so a hit there is
            // only a candidate.
            if (collider->Placed().Overlaps(shape)) found.push_back(collider);
        }};
        tree.Query(&visitor, shape.box);
    });
    return found;
}

void Physics::Step() { Triggers::Step(); }

void Physics::List(Collider& collider) {
    collider.proxy = treeOf(collider).CreateProxy(collider.Placed().box, &collider);
}

void Physics::Unlist(Collider& collider) {
    // Otherwise the queue would keep a pointer to a collider that has left its tree and may soon
    // be gone.
    if (std::exchange(collider.isMoved, false)) std::erase(state().moved, &collider);
    treeOf(collider).DestroyProxy(std::exchange(collider.proxy, -1));
}

void Physics::QueueMoved(Collider& collider) {
    collider.isMoved = true;
    state().moved.push_back(&collider);
}

}  // namespace engine
