#pragma once

#include <algorithm>
#include <span>

#include "platform/base/Vec2.h"

namespace engine {

// An upright rectangle, given by its lower-left and upper-right corners.
struct Rect {
    Vec2 min;
    Vec2 max;

    // The smallest one around some points, of which there is at least one.
    static constexpr Rect Around(std::span<const Vec2> points) {
        Rect rect{points[0], points[0]};
        for (const Vec2 point : points.subspan(1)) rect = rect.Including(point);
        return rect;
    }

    constexpr Vec2 Size() const { return max - min; }
    constexpr Vec2 Center() const { return (min + max) * 0.5f; }
    constexpr float Width() const { return max.x - min.x; }
    constexpr float Height() const { return max.y - min.y; }
    constexpr bool operator==(const Rect&) const = default;

    constexpr bool Contains(Vec2 p) const {
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
    }
    constexpr bool Overlaps(const Rect& o) const {
        return min.x <= o.max.x && max.x >= o.min.x && min.y <= o.max.y && max.y >= o.min.y;
    }
    constexpr Rect Including(Vec2 p) const {
        return {{std::min(min.x, p.x), std::min(min.y, p.y)}, {std::max(max.x, p.x), std::max(max.y, p.y)}};
    }
    constexpr Rect Intersection(const Rect& o) const {
        return {{std::max(min.x, o.min.x), std::max(min.y, o.min.y)},
                {std::min(max.x, o.max.x), std::min(max.y, o.max.y)}};
    }
    constexpr bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    constexpr Vec2 ClosestPoint(Vec2 p) const {
        return {std::max(min.x, std::min(p.x, max.x)), std::max(min.y, std::min(p.y, max.y))};
    }
};

}  // namespace engine
