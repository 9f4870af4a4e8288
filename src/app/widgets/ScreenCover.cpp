/*
 * Scales its node evenly to cover the canvas, with 1 as the least scale: 1000x500 on a 1500x1000
 * canvas gives max(1, 1.5, 2) = 2.
 */
#include "app/widgets/ScreenCover.h"

#include <algorithm>

#include "app/v.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void ScreenCover::onEnable() { update(); }

void ScreenCover::update() {
    const engine::Vec2 screen = v::trCanvas().Size();
    const engine::Vec2 own = GetNode().Size();
    const float scale = std::max({1.0f, screen.x / own.x, screen.y / own.y});
    if (GetNode().Scale().x != scale) GetNode().SetScale(scale);
}

}  // namespace orvanthal
