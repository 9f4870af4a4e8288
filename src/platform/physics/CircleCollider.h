#pragma once

#include "platform/physics/Collider.h"

namespace engine {

// In templates: <Circle layer="enemy" radius="4" offset="0 0"/>
// On a node with different scales in width and height the larger one counts.
class CircleCollider final : public Collider {
public:
    void SetRadius(float newRadius);
    Vec2 Offset() const { return offset; }
    void SetOffset(Vec2 newOffset);

    void Read(const Attributes& attributes) override;

protected:
    Outline LocalOutline() const override { return {{offset}, 1, radius}; }

private:
    float radius = 0.5f;
    Vec2 offset;
};

}  // namespace engine
