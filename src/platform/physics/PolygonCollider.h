#pragma once

#include "platform/physics/Collider.h"

namespace engine {

// A convex shape of up to 8 corners, given in order around it; one with a dent counts as filled.
// In templates: <Polygon layer="nav" points="0 0, 10 0, 5 8"/>
class PolygonCollider final : public Collider {
public:
    void SetPoints(const std::vector<Vec2>& points);

    void Read(const Attributes& attributes) override;

protected:
    Outline LocalOutline() const override { return outline; }

private:
    Outline outline{{Vec2{}}, 1, 0};
};

}  // namespace engine
