#pragma once

#include <box2d/b2_collision.h>
#include <box2d/b2_distance.h>

#include "platform/base/Affine.h"
#include "platform/base/Rect.h"
#include "platform/physics/Collider.h"

namespace engine {

// A collider's shape where it stands in the world, in the physics library's own measure: the corners of a
// convex core and a radius around it. Only this folder sees it.
struct PlacedShape {
    // The library works best with things of 0.1 to 10; ours measure 1 to 200. A power of two keeps floats
    // exact.
    static constexpr float scale = 1.0f / 16;

    b2Vec2 corners[b2_maxPolygonVertices];
    int count = 0;
    float radius = 0;
    b2AABB box;

    static PlacedShape Circle(Vec2 center, float radius);
    static PlacedShape Segment(Vec2 from, Vec2 to);
    void Place(const Vec2* points, int pointCount, float ownRadius, const Affine& world);

    Rect Bounds() const;
    bool Overlaps(const PlacedShape& other) const;
    Collider::Separation SeparationTo(const PlacedShape& other) const;

private:
    void MeasureBox();
    b2DistanceOutput CoreDistance(const PlacedShape& other) const;
    Collider::Separation WayOut(const PlacedShape& other) const;
};

}  // namespace engine
