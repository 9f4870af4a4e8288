#pragma once

#include <functional>

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

// Tells when a finger goes down on the node, moves and goes up again: for holding and dragging. The
// positions are those of the screen's own units (see ScreenRoot).
class PointerArea final : public Component {
public:
    std::function<void(Vec2)> onDown;
    std::function<void(Vec2)> onDrag;
    std::function<void(Vec2)> onUp;
};

}  // namespace engine
