#pragma once

#include "platform/scene/Component.h"

namespace engine {

class Painter;

// A component that can be seen.
//
// Nodes with a rectangle (a Frame) draw with all that lies below them in tree order. Everything else is
// the world: its drawables are sorted by their order number, those of one number stand in tree order.
// Aligned, since drawing waits for each cache line that it reads.
class alignas(64) Drawable : public Component {
public:
    virtual void Draw(Painter& painter) = 0;
    // Drawn after the children of the node, for what ends a clip or lies over them.
    virtual void DrawAfterChildren(Painter& /*painter*/) {}

    // Place in the world's order; higher ones lie on top.
    void SetOrder(int newOrder) { order = newOrder; }
    int Order() const { return order; }

protected:
    Drawable() { drawable = this; }
    Drawable(const Drawable& o) : Component(o), isLook(o.isLook), isGroup(o.isGroup), order(o.order) {
        drawable = this;
    }

private:
    friend class BranchLook;
    friend class SceneDrawing;

    bool isLook = false;   // a BranchLook
    bool isGroup = false;  // and one that sorts its branch by itself
    int order = 0;
};

}  // namespace engine
