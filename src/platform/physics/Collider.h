#pragma once

#include <memory>
#include <vector>

#include "platform/base/Rect.h"
#include "platform/physics/Layers.h"
#include "platform/scene/Node.h"

namespace engine {

struct PlacedShape;

// A shape that queries find and triggers feel. It stands where its node stands and follows it at once:
// every query and every step sees the places of this moment. Colliders never push each other.
class Collider : public Component {
public:
    // How two colliders stand to each other. The distance is negative by as much as they overlap; the
    // normal points from the collider that was asked to the other one.
    struct Separation {
        float distance = 0;
        Vec2 normal;
    };

    ~Collider() override;

    void SetLayer(std::string_view name);
    Layers GetLayer() const { return layer; }
    // Listeners hear of its contacts with these layers only; of all, unless it was told. In a crowd each
    // contact costs time, also one that the listener has no use for.
    void SetHeard(Layers layers) { heard = layers; }

    // The upright rectangle around the collider in the world.
    Rect Bounds() const;
    bool Contains(Vec2 point) const;
    // Whether two active colliders overlap.
    bool IsTouching(const Collider& other) const;
    Separation SeparationTo(const Collider& other) const;
    // The active colliders that overlap this one, itself left out.
    std::vector<Collider*> Overlapping(Layers layers) const;

    void onEnable() override;
    void onDisable() override;
    void onMoved() override;
    void Read(const Attributes& attributes) override;

protected:
    // Corners around a convex shape and how far it reaches beyond them, in the node's own units.
    struct Outline {
        static constexpr int maxCorners = 8;
        Vec2 corners[maxCorners];
        int count = 0;
        float radius = 0;
    };

    Collider();
    Collider(const Collider& o);

    virtual Outline LocalOutline() const = 0;
    void Reshape() { onMoved(); }  // after a change of the outline

private:
    friend class Physics;
    friend class Triggers;

    const PlacedShape& Placed() const;

    Layers layer{"default"};
    Layers heard = Layers::All();
    std::unique_ptr<PlacedShape> placed;
    mutable bool isPlaced = false;
    int proxy = -1;        // its place in the search tree while it is active
    bool isMoved = false;  // the tree has yet to follow it

    // Kept by Triggers.
    int slot = -1;                    // in the list of active colliders
    Ref<Node> listener;               // who hears of the contacts
    std::vector<Collider*> contacts;  // those that the listener knows to overlap this one
    int heardBy = 0;                  // how many others have this one among their contacts
};

}  // namespace engine
