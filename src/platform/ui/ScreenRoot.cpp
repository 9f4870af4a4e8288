/*
 * Fits its node to the display and converts between pixels and the node's units. Fit stores the
 * display's size and the scale, and both conversions work with these, so they follow the last Fit
 * rather than the display itself. It runs on waking, when the match changes in the scene, and from
 * update when the display has another size.
 */
#include "platform/ui/ScreenRoot.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/Display.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {

void ScreenRoot::SetMatch(float newMatch) {
    match = newMatch;
    if (GetNode().IsInScene()) Fit();
}

// Between the sides the scales are mixed by their ratio: twice as wide and half as high is no change.
void ScreenRoot::Fit() {
    fitted = Display::Size();
    const Vec2 share{fitted.x / referenceSize.x, fitted.y / referenceSize.y};
    // With match 1, a display of 1080 × 2400 gives a scale of 1.25 and a node of 864 × 1920 units.
    scale = std::pow(share.x, 1 - match) * std::pow(share.y, match);
    GetNode().SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, fitted * (-0.5f / scale), fitted * (0.5f / scale)});
}

void ScreenRoot::awake() { Fit(); }

void ScreenRoot::update() {
    if (fitted != Display::Size()) Fit();
}

Vec2 ScreenRoot::FromPixels(Vec2 pixels) const { return (pixels - fitted * 0.5f) / scale; }

Vec2 ScreenRoot::ToPixels(Vec2 point) const { return point * scale + fitted * 0.5f; }

const ScreenRoot* ScreenRoot::Above(const Node& node) {
    for (const Node* above = &node; above; above = above->Parent()) {
        if (const auto* root = above->Find<ScreenRoot>()) return root;
    }
    return nullptr;
}

Rect ScreenRoot::PixelsOf(const Node& node) {
    const ScreenRoot* root = Above(node);
    if (!root) return {};
    const Affine place = root->GetNode().World().Inverse() * node.World();
    const Rect rect = node.LocalRect();
    // All four corners, since two opposite ones don't bound a turned node.
    Vec2 corners[] = {rect.min, {rect.max.x, rect.min.y}, {rect.min.x, rect.max.y}, rect.max};
    for (Vec2& corner : corners) corner = root->ToPixels(place.Point(corner));
    return Rect::Around(corners);
}

void ScreenRoot::Read(const Attributes& attributes) { match = attributes.Number("match", match); }

}  // namespace engine
