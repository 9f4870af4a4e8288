#include "platform/physics/PolygonCollider.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/scene/Attributes.h"

namespace engine {

void PolygonCollider::SetPoints(const std::vector<Vec2>& points) {
    if (points.empty() || points.size() > Outline::maxCorners) {
        Log::ErrorOnce("the polygon on \"" + Path() + "\" should have 1 to 8 points, not " +
                       std::to_string(points.size()));
        return;
    }
    std::copy(points.begin(), points.end(), outline.corners);
    outline.count = static_cast<int>(points.size());
    Reshape();
}

void PolygonCollider::Read(const Attributes& attributes) {
    Collider::Read(attributes);
    if (attributes.Has("points")) SetPoints(attributes.Pairs("points"));
}

}  // namespace engine
