#pragma once

#include <functional>

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

// Tells when a finger goes down on the node, moves and goes up again: for holding and dragging. The
// positions are those of the screen's own units (see ScreenRoot). When a scroll view takes the finger to
// move its list, that counts as going up. In templates: <PointerArea/>
class PointerArea final : public Component {
public:
    PointerArea() = default;
    PointerArea(const PointerArea& o) : Component(o) {}  // a copy tells nobody yet

    std::function<void(Vec2)> onDown;
    std::function<void(Vec2)> onDrag;
    std::function<void(Vec2)> onUp;
    // Asked before a finger goes down on the node, at this pixel: true when the node has made way for it, so
    // that it touches what lies there now.
    std::function<bool(Vec2)> makesWay;
};

}  // namespace engine
