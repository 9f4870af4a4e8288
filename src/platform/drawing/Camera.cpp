#include "platform/drawing/Camera.h"

#include <algorithm>

#include "platform/drawing/Cameras.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {

Rect Camera::ViewportPixels() const {
    const Vec2 display = Display::Size();
    return {viewport.min * display, viewport.max * display};
}

float Camera::AspectRatio() const {
    const Rect pixels = ViewportPixels();
    return pixels.Width() / pixels.Height();
}

Affine Camera::ToScreen() const {
    const Rect pixels = ViewportPixels();
    const float scale = pixels.Height() / (2 * size);
    // The camera's own scale says nothing about what it sees.
    const Affine place = Affine::Make(GetNode().WorldPosition(), GetNode().WorldRotation(), {1, 1});
    return Affine{{scale, 0}, {0, scale}, pixels.Center()} * place.Inverse();
}

Vec2 Camera::ViewportToWorld(Vec2 share) const {
    const Rect pixels = ViewportPixels();
    return ScreenToWorld(pixels.min + share * pixels.Size());
}

Vec2 Camera::ScreenToViewport(Vec2 pixels) const {
    const Rect area = ViewportPixels();
    const Vec2 way = pixels - area.min;
    return {way.x / area.Width(), way.y / area.Height()};
}

Rect Camera::View() const {
    const Vec2 corners[] = {ViewportToWorld({0, 0}), ViewportToWorld({1, 0}), ViewportToWorld({0, 1}),
                            ViewportToWorld({1, 1})};
    return Rect::Around(corners);
}

void Camera::onEnable() { Cameras::Add(*this); }
void Camera::onDisable() { Cameras::Remove(*this); }

void Camera::Read(const Attributes& attributes) {
    size = attributes.Number("size", size);
    order = attributes.Whole("order", order);
    background = attributes.Color("color", background);
}

}  // namespace engine
