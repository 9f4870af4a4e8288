#include "battle/hud/Screen_offscreenIndicator.h"

#include <algorithm>
#include <limits>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/hud/HudCover.h"
#include "platform/base/Rect.h"
#include "platform/scene/Node.h"
#include "platform/ui/ScreenRoot.h"

namespace orvanthal {
namespace {

// In shares of the screen.
constexpr engine::Rect inSight{{0.05f, HudCover::below}, {0.95f, 1 - HudCover::above}};
constexpr float lowestArrow = 0.19f;
// At the corners, enemy counter and skills hang below the top bars.
constexpr engine::Rect betweenCorners{{0.25f, 0.8f}, {0.72f, 1}};

// The bars of bosses hang below the top of the HUD.
float freeTop() {
    const engine::Rect bars = engine::ScreenRoot::PixelsOf(v::trHud_ingame().Get("top/info/boss"));
    return bars.IsEmpty() ? inSight.max.y : tool::Pos_screenToViewport(bars.min).y;
}

}  // namespace

Screen_offscreenIndicator::Place Screen_offscreenIndicator::GetPos(float x, float y) {
    const engine::Vec2 target{x, y};
    if (inSight.Contains(tool::Pos_screenToViewport(tool::Pos_worldToScreen(target)))) {
        return {false, target, {}};
    }
    const engine::Vec2 lowerLeft = tool::Pos_viewportToWorld({inSight.min.x, lowestArrow});
    const engine::Vec2 upperRight = tool::Pos_viewportToWorld({inSight.max.x, freeTop()});
    const engine::Vec2 camera = v::pos_cam_current();
    engine::Vec2 place = FindIntersection(camera, target - camera, lowerLeft, upperRight, 1);
    const engine::Vec2 leftCorner = tool::Pos_viewportToWorld(betweenCorners.min);
    const engine::Vec2 rightCorner = tool::Pos_viewportToWorld(betweenCorners.max);
    if (place.y > leftCorner.y) place.x = std::clamp(place.x, leftCorner.x, rightCorner.x);
    return {true, place, target - camera};
}

engine::Vec2 Screen_offscreenIndicator::FindIntersection(engine::Vec2 start, engine::Vec2 direction,
                                                         engine::Vec2 min, engine::Vec2 max, float inset) {
    constexpr float never = std::numeric_limits<float>::infinity();
    float first = never;
    const auto tryEdges = [&](float engine::Vec2::* across, float engine::Vec2::* along) {
        if (direction.*across == 0) return;
        for (const float edge : {min.*across, max.*across}) {
            const float t = (edge - start.*across) / direction.*across;
            const float at = start.*along + t * direction.*along;
            if (t >= 0 && t < first && at >= min.*along && at <= max.*along) first = t;
        }
    };
    tryEdges(&engine::Vec2::x, &engine::Vec2::y);
    tryEdges(&engine::Vec2::y, &engine::Vec2::x);
    return first == never ? start : start + direction * first - direction.Normalized() * inset;
}

}  // namespace orvanthal
