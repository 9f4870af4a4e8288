#pragma once

#include "platform/base/Color.h"
#include "platform/scene/Component.h"

namespace engine {

class Painter;

// A component that can be seen.
//
// Nodes with a rectangle (a Frame) draw with all that lies below them in tree order. Everything else is
// the world: its drawables are sorted by their order number, those of one number stand in tree order.
class Drawable : public Component {
public:
    virtual void Draw(Painter& painter) = 0;
    // Drawn after the children of the node, for what ends a clip or lies over them.
    virtual void DrawAfterChildren(Painter& /*painter*/) {}

    // Place in the world's order; higher ones lie on top.
    virtual int Order() const { return 0; }
    // Whether everything below the node is sorted by itself and takes one place in the world's order.
    virtual bool IsGroup() const { return false; }

    // What the colours of its node and of everything below are multiplied with; nothing for most (see Fade).
    virtual const Color* Tint() const { return nullptr; }

    Drawable* AsDrawable() final { return this; }
};

}  // namespace engine
