#include "battle/hud/Screen_offscreenIndicator.h"

#include <limits>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/base/Rect.h"
#include "platform/scene/Node.h"
#include "platform/ui/ScreenRoot.h"

namespace orvanthal {
namespace {

// In shares of the screen: the HUD covers its top and its bottom.
constexpr engine::Rect freeOfHud{{0.05f, 0.19f}, {0.95f, 0.88f}};

// Above the label that asks for the first tower. What shows behind that is seen all the same.
float freeBottom() {
    constexpr float halfAnArrow = 0.035f;
    const engine::Node& label = v::trHud_ingame().Get("label_start/content/desc");
    if (!label.IsActiveInScene()) return freeOfHud.min.y;
    return tool::Pos_screenToViewport(engine::ScreenRoot::PixelsOf(label).max).y + halfAnArrow;
}

// The bars of bosses hang below the top of the HUD.
float freeTop() {
    const engine::Rect bars = engine::ScreenRoot::PixelsOf(v::trHud_ingame().Get("top/info/boss"));
    return bars.IsEmpty() ? freeOfHud.max.y : tool::Pos_screenToViewport(bars.min).y;
}

engine::Rect worldAbove(float bottom) {
    return {tool::Pos_viewportToWorld({freeOfHud.min.x, bottom}),
            tool::Pos_viewportToWorld({freeOfHud.max.x, freeTop()})};
}

}  // namespace

Screen_offscreenIndicator::Place Screen_offscreenIndicator::GetPos(float x, float y) {
    const engine::Vec2 target{x, y};
    if (worldAbove(freeOfHud.min.y).Contains(target)) return {false, target, {}};
    const engine::Rect free = worldAbove(freeBottom());
    const engine::Vec2 camera = v::pos_cam_current();
    return {true, FindIntersection(camera, target - camera, free.min, free.max, 1), target - camera};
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
