#pragma once

#include "platform/scene/Component.h"

namespace engine {

class Painter;

// A component that can be seen. Screen nodes draw in tree order, the world by order numbers (see Sprite).
class Drawable : public Component {
public:
    virtual void Draw(Painter& painter) = 0;
    // Drawn after the children of the node, for what ends a clip or lies over them.
    virtual void DrawAfterChildren(Painter& /*painter*/) {}
};

}  // namespace engine
