#pragma once

#include "platform/base/Vec2.h"

namespace engine {

// An upright rectangle, given by its lower-left and upper-right corners.
struct Rect {
    Vec2 min;
    Vec2 max;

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
    constexpr Rect Intersection(const Rect& o) const {
        return {{min.x > o.min.x ? min.x : o.min.x, min.y > o.min.y ? min.y : o.min.y},
                {max.x < o.max.x ? max.x : o.max.x, max.y < o.max.y ? max.y : o.max.y}};
    }
    constexpr bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    constexpr Vec2 ClosestPoint(Vec2 p) const {
        return {p.x < min.x   ? min.x
                : p.x > max.x ? max.x
                              : p.x,
                p.y < min.y   ? min.y
                : p.y > max.y ? max.y
                              : p.y};
    }
};

}  // namespace engine
