#pragma once

#include "platform/physics/Collider.h"

namespace engine {

// In templates: <Box layer="unit" size="10 10" offset="0 0"/>
class BoxCollider final : public Collider {
public:
    Vec2 Size() const { return size; }
    void SetSize(Vec2 newSize);
    Vec2 Offset() const { return offset; }
    void SetOffset(Vec2 newOffset);  // from the node to the middle of the box

    void Read(const Attributes& attributes) override;

protected:
    Outline LocalOutline() const override;

private:
    Vec2 size{1, 1};
    Vec2 offset;
};

}  // namespace engine
