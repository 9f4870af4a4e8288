#pragma once

#include <cmath>

namespace engine {

// A point or a direction. The y axis points up, in the world as on the screen.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float Dot(Vec2 o) const { return x * o.x + y * o.y; }
    constexpr float LengthSquared() const { return Dot(*this); }
    float Length() const { return std::sqrt(LengthSquared()); }
    float Distance(Vec2 o) const { return (*this - o).Length(); }

    // Length 1, or zero for a vector that has no direction.
    Vec2 Normalized() const {
        const float length = Length();
        return length > 1e-6f ? *this / length : Vec2{};
    }
};

// Walks from one point towards another without overshooting it.
inline Vec2 MoveTowards(Vec2 from, Vec2 to, float step) {
    const Vec2 way = to - from;
    const float length = way.Length();
    return length <= step || length == 0 ? to : from + way * (step / length);
}

}  // namespace engine
