/*
 * Puts shapes into the world as corners with a radius around them, and measures how they overlap
 * or how far apart they are. Place multiplies by scale and the results are divided by it again, so
 * corners, radius and box are in Box2D's measure while callers see world units. Overlaps only says
 * yes or no; SeparationTo measures between the corners' hulls and turns to WayOut when these meet.
 */
#include "platform/physics/PlacedShape.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

// Starts out inside out, so that the first corner sets both ends.
struct Span {
    float min = std::numeric_limits<float>::max();
    float max = std::numeric_limits<float>::lowest();
};

// The shadow of a shape on a line through the origin.
Span spanAlong(b2Vec2 axis, const PlacedShape& shape) {
    Span span;
    for (int i = 0; i < shape.count; ++i) {
        const float at = b2Dot(axis, shape.corners[i]);
        span.min = std::min(span.min, at - shape.radius);
        span.max = std::max(span.max, at + shape.radius);
    }
    return span;
}

}  // namespace

PlacedShape PlacedShape::Circle(Vec2 center, float radius) {
    PlacedShape shape;
    shape.Place(&center, 1, radius, Affine{});
    return shape;
}

PlacedShape PlacedShape::Segment(Vec2 from, Vec2 to) {
    const Vec2 ends[] = {from, to};
    PlacedShape shape;
    shape.Place(ends, 2, 0, Affine{});
    return shape;
}

void PlacedShape::Place(const Vec2* points, int pointCount, float ownRadius, const Affine& world) {
    count = pointCount;
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = world.Point(points[i]) * scale;
        corners[i].Set(corner.x, corner.y);
    }
    // A circle can't become an ellipse, so the longer axis counts: axes of length 2 and 3 make the
    // radius three times as large. Shapes without a radius are spared the root.
    radius = ownRadius == 0
                 ? 0
                 : ownRadius * scale *
                       std::sqrt(std::max(world.xAxis.LengthSquared(), world.yAxis.LengthSquared()));
    MeasureBox();
}

// Needs at least one corner, which the box starts from before it grows to the others and then by
// the radius.
void PlacedShape::MeasureBox() {
    box.lowerBound = box.upperBound = corners[0];
    for (int i = 1; i < count; ++i) {
        box.lowerBound = b2Min(box.lowerBound, corners[i]);
        box.upperBound = b2Max(box.upperBound, corners[i]);
    }
    const b2Vec2 around(radius, radius);
    box.lowerBound -= around;
    box.upperBound += around;
}

Rect PlacedShape::Bounds() const {
    return {Vec2{box.lowerBound.x, box.lowerBound.y} / scale,
            Vec2{box.upperBound.x, box.upperBound.y} / scale};
}

// Measures between the hulls of the corners and leaves the radii to the caller. The corners are in
// the world already, hence the identity transforms.
b2DistanceOutput PlacedShape::CoreDistance(const PlacedShape& other) const {
    b2DistanceInput input;
    input.proxyA.Set(corners, count, 0);
    input.proxyB.Set(other.corners, other.count, 0);
    input.transformA.SetIdentity();
    input.transformB.SetIdentity();
    input.useRadii = false;
    b2SimplexCache cache;
    // Tells the library that there is no earlier result to start from.
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output;
}

bool PlacedShape::Overlaps(const PlacedShape& other) const {
    if (!b2TestOverlap(box, other.box)) return false;
    const float reach = radius + other.radius;
    // Two circles need only their centers, and comparing squares avoids both the root and the
    // general search.
    if (count == 1 && other.count == 1) {
        return b2DistanceSquared(corners[0], other.corners[0]) <= reach * reach;
    }
    // A point inside a box may come out a hair away from it, mostly on its diagonal.
    constexpr float hair = 1e-4f;
    return CoreDistance(other).distance <= reach + hair;
}

Collider::Separation PlacedShape::SeparationTo(const PlacedShape& other) const {
    const b2DistanceOutput cores = CoreDistance(other);
    // Inside each other the nearest points coincide and tell no direction.
    if (cores.distance < b2_linearSlop) return WayOut(other);
    const b2Vec2 way = cores.pointB - cores.pointA;
    // Hulls 5 apart with radii 2 and 1 leave a distance of 2, before the scale is taken out. The
    // way is as long as the distance, so dividing by it gives a normal of length 1.
    return {(cores.distance - radius - other.radius) / scale, Vec2{way.x, way.y} / cores.distance};
}

// The shortest way that would part two shapes that overlap deeply: along the normal of one of their sides.
Collider::Separation PlacedShape::WayOut(const PlacedShape& other) const {
    float least = std::numeric_limits<float>::max();
    b2Vec2 normal(0, 0);
    const auto tryAxis = [&](b2Vec2 axis) {
        const Span own = spanAlong(axis, *this);
        const Span others = spanAlong(axis, other);
        // How far the shapes must part if the other one goes forward along the axis, or back. With
        // 0 to 4 here and 3 to 8 there, forward is 1 and back is 8, so the other goes forward by 1
        // and the axis itself is the normal.
        const float forward = own.max - others.min;
        const float back = others.max - own.min;
        if (std::min(forward, back) >= least) return;
        least = std::min(forward, back);
        normal = forward <= back ? axis : -axis;
    };
    for (const PlacedShape* shape : {this, &other}) {
        for (int i = 0; i < shape->count; ++i) {
            b2Vec2 side = shape->corners[(i + 1) % shape->count] - shape->corners[i];
            // A lone corner is its own neighbour and gives a side without length, so circles add
            // no axis. Otherwise the axis stands square to the side.
            if (side.Normalize() > 0) tryAxis(b2Vec2(side.y, -side.x));
        }
    }
    if (normal.x == 0 && normal.y == 0) tryAxis(b2Vec2(0, 1));  // two circles on one point
    return {-least / scale, {normal.x, normal.y}};
}

}  // namespace engine
