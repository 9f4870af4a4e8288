#pragma once

#include "platform/base/Vec2.h"

namespace engine {

// A position, rotation and scale in one: maps a node's own points to those of its parent or the world.
struct Affine {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin{0, 0};

    constexpr Vec2 Point(Vec2 p) const { return origin + xAxis * p.x + yAxis * p.y; }
    constexpr Vec2 Direction(Vec2 d) const { return xAxis * d.x + yAxis * d.y; }

    constexpr Affine operator*(const Affine& inner) const {
        return {Direction(inner.xAxis), Direction(inner.yAxis), Point(inner.origin)};
    }

    // The way back. A flattened transform (scale 0) has none and gives the origin for every point.
    constexpr Affine Inverse() const {
        const float det = xAxis.x * yAxis.y - xAxis.y * yAxis.x;
        if (det == 0) return {{0, 0}, {0, 0}, {0, 0}};
        Affine back;
        back.xAxis = Vec2{yAxis.y, -xAxis.y} / det;
        back.yAxis = Vec2{-yAxis.x, xAxis.x} / det;
        back.origin = -back.Direction(origin);
        return back;
    }

    static Affine Make(Vec2 position, float degrees, Vec2 scale) {
        if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
        const float radians = degrees * 0.01745329252f;
        const float c = std::cos(radians);
        const float s = std::sin(radians);
        return {{c * scale.x, s * scale.x}, {-s * scale.y, c * scale.y}, position};
    }
};

}  // namespace engine
