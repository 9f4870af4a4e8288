#pragma once

#include "platform/drawing/Drawable.h"

namespace engine {

// While enabled, what lies below its node shows only inside the node's rectangle.
class Mask final : public Drawable {
public:
    void Draw(Painter& painter) override;
    void DrawAfterChildren(Painter& painter) override;
};

}  // namespace engine
