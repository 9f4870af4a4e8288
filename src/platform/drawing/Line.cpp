#include "platform/drawing/Line.h"

#include <cmath>

#include "platform/drawing/Painter.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {
namespace {

// How far the corner of the line's edge lies from a point between two parts, along the middle direction.
Vec2 cornerReach(Vec2 before, Vec2 after) {
    const Vec2 middle = (before + after).Normalized();
    if (middle == Vec2{}) return {-before.y, before.x};
    const Vec2 across{-middle.y, middle.x};
    const float spread = across.Dot({-before.y, before.x});
    return across / std::max(spread, 0.5f);  // a sharp turn must not throw a spike
}

}  // namespace

void Line::Draw(Painter& painter) {
    const size_t count = points.size();
    if (count < 2 || color.a <= 0 || width <= 0) return;
    const Affine before = painter.Transform();
    if (isInWorld) painter.SetTransform(before * GetNode().World().Inverse());

    std::vector<Vec2> reaches;  // from each point to the line's left edge
    for (size_t i = 0; i < count; ++i) {
        const bool isFirst = i == 0 && !isClosed;
        const bool isLast = i + 1 == count && !isClosed;
        const Vec2 in = (points[i] - points[(i + count - 1) % count]).Normalized();
        const Vec2 out = (points[(i + 1) % count] - points[i]).Normalized();
        reaches.push_back(cornerReach(isFirst ? out : in, isLast ? in : out) * (width * 0.5f));
    }
    for (size_t i = 0; i < (isClosed ? count : count - 1); ++i) {
        const size_t next = (i + 1) % count;
        painter.DrawShape({points[i] - reaches[i], points[next] - reaches[next], points[next] + reaches[next],
                           points[i] + reaches[i]},
                          color);
    }
    painter.SetTransform(before);
}

void Line::Read(const Attributes& attributes) {
    width = attributes.Number("width", width);
    color = attributes.Color("color", color);
    SetOrder(attributes.Whole("order", Order()));
    isClosed = attributes.Flag("closed", isClosed);
    isInWorld = attributes.Flag("world", isInWorld);
}

}  // namespace engine
