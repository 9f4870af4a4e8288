#pragma once

#include "platform/base/Rect.h"
#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

// Makes its node the root of the screen's user interface: its rectangle covers the display, measured in
// units of the reference screen (1080 × 1920) and centred on the origin. `match` tells which side decides
// the scale on other shapes: 0 the width, 1 the height, between them both.
// In templates: <ScreenRoot match="1"/>
class ScreenRoot final : public Component {
public:
    static constexpr Vec2 referenceSize{1080, 1920};

    void SetMatch(float match);

    // From pixels (lower-left corner is 0, 0) to the units of this node, and back.
    Vec2 FromPixels(Vec2 pixels) const;
    Vec2 ToPixels(Vec2 point) const;

    // The root above a node; nullptr for a node of the world.
    static const ScreenRoot* Above(const Node& node);
    // The part of the display that a screen node covers, in pixels; empty for a node of the world.
    static Rect PixelsOf(const Node& node);

    void awake() override;
    void update() override;
    void Read(const Attributes& attributes) override;

private:
    void Fit();

    float match = 1;
    float scale = 1;  // pixels of a unit
    Vec2 fitted;      // the display that the node was fitted to
};

}  // namespace engine
