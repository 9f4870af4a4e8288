/*
 * Turns the display's safe area into shares of its size, for the camera's viewport or for the
 * anchors of the node. Init has to come first: it fills rect, which both anchor methods use.
 */
#include "app/widgets/SafeAreaHandler.h"

#include "app/tool/v.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Node.h"

namespace orvanthal {
namespace {

// The safe part of the screen, from 0 to 1 of its width and height.
engine::Rect safeShare() {
    const engine::Vec2 size = engine::Display::Size();
    const engine::Rect area = engine::Display::SafeArea();
    // On a screen 2000 high, a safe area from 100 to 1900 gives 0.05 to 0.95.
    return {{area.min.x / size.x, area.min.y / size.y}, {area.max.x / size.x, area.max.y / size.y}};
}

void setAnchors(engine::Node& node, engine::Vec2 min, engine::Vec2 max) {
    // Starts from the node's present frame, so that all but the anchors stays as it was.
    engine::Frame frame = node.GetFrame();
    frame.anchorMin = min;
    frame.anchorMax = max;
    node.SetFrame(frame);
}

}  // namespace

void SafeAreaHandler::Init() {
    rect = GetNode();
    v::cam().SetViewport(safeShare());
}

void SafeAreaHandler::ApplySafeArea() {
    const engine::Rect safe = safeShare();
    setAnchors(*rect, safe.min, safe.max);
}

void SafeAreaHandler::ApplySafeArea_forTopOnly() { setAnchors(*rect, {0, 0}, {1, safeShare().max.y}); }

}  // namespace orvanthal
