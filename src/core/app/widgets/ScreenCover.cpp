#include "app/widgets/ScreenCover.h"

#include <algorithm>
#include <cmath>

#include "app/tool/v.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void ScreenCover::onEnable() { update(); }

void ScreenCover::update() {
    // A notch moves the middle of the windows away from that of the screen.
    const engine::Vec2 aside = GetNode().WorldPosition() - v::trCanvas().WorldPosition();
    const engine::Vec2 screen = v::trCanvas().Size() + engine::Vec2{std::abs(aside.x), std::abs(aside.y)} * 2;
    const engine::Vec2 own = GetNode().Size();
    const float scale = std::max({1.0f, screen.x / own.x, screen.y / own.y});
    if (GetNode().Scale().x != scale) GetNode().SetScale(scale);
}

}  // namespace orvanthal
