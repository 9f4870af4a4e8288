#pragma once

#include <array>

#include "platform/scene/Node.h"

namespace engine {

// Cuts a box out of the ground while it is active, wherever its node stands.
// In templates: <Obstacle size="10 10" offset="0 0"/>
class Obstacle final : public Component {
public:
    void SetSize(Vec2 newSize);
    void SetOffset(Vec2 newOffset);
    std::array<Vec2, 4> Corners() const;  // in the world

    void onEnable() override;
    void onDisable() override;
    void onMoved() override;
    void Read(const Attributes& attributes) override;

private:
    Vec2 size{1, 1};
    Vec2 offset;
};

}  // namespace engine
