#pragma once

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/scene/Component.h"

namespace engine {

// Shows the part of the world around its node, straight from the front. Several cameras draw one over
// the other, those with a lower order first; a part of the world that only one of them should show
// stands where the others don't look. In templates: <Camera size="110" order="0" color="#7CC04A"/>
class Camera final : public Component {
public:
    // Half the height of what it shows, in world units.
    void SetSize(float halfHeight) { size = halfHeight; }
    float Size() const { return size; }
    // The part of the display that it draws to, from 0 to 1 of its width and height.
    void SetViewport(const Rect& part) { viewport = part; }
    const Rect& Viewport() const { return viewport; }
    float AspectRatio() const;  // width by height of the viewport

    // Pixels of the display (from its lower-left corner) to the world and back.
    Vec2 ScreenToWorld(Vec2 pixels) const { return ToScreen().Inverse().Point(pixels); }
    Vec2 WorldToScreen(Vec2 point) const { return ToScreen().Point(point); }
    // Points of the viewport, from 0 to 1 of its width and height.
    Vec2 ViewportToWorld(Vec2 share) const;
    Vec2 ScreenToViewport(Vec2 pixels) const;
    // What the camera shows, as an upright rectangle in the world.
    Rect View() const;
    Affine ToScreen() const;

    int Order() const { return order; }
    // Painted over the viewport first; a clear colour leaves what other cameras drew.
    Color Background() const { return background; }

    void onEnable() override;
    void onDisable() override;
    void Read(const Attributes& attributes) override;

private:
    Rect ViewportPixels() const;

    float size = 110;
    Rect viewport{{0, 0}, {1, 1}};
    int order = 0;
    Color background{0, 0, 0, 0};
};

}  // namespace engine
