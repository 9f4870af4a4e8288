#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

// Makes its node the root of the screen's user interface: its rectangle covers the display, measured in
// units of the reference screen (1080 × 1920) and centred on the origin. `match` tells which side decides
// the scale on other shapes: 0 the width, 1 the height, between them both.
class ScreenRoot final : public Component {
public:
    void SetMatch(float match);

    // From pixels (lower-left corner is 0, 0) to the units of this node, and back.
    Vec2 FromPixels(Vec2 pixels) const;
    Vec2 ToPixels(Vec2 point) const;
};

}  // namespace engine
