/*
 * Reports a box to Navigation when it appears, changes or goes. Navigation asks for Corners only
 * when it next carves, so several changes before that cost one rebuild.
 */
#include "platform/navigation/Obstacle.h"

#include "platform/navigation/Navigation.h"
#include "platform/scene/Attributes.h"

namespace engine {

void Obstacle::SetSize(Vec2 newSize) {
    size = newSize;
    // Before it runs, the obstacle isn't listed; its size is read after onEnable has added it.
    if (IsRunning()) onMoved();
}

void Obstacle::SetOffset(Vec2 newOffset) {
    offset = newOffset;
    if (IsRunning()) onMoved();
}

// In order around the rim, as Paint needs them: size 10 10 without offset gives (-5,-5), (5,-5),
// (5,5), (-5,5) before the node's transform.
std::array<Vec2, 4> Obstacle::Corners() const {
    const Affine& world = GetNode().World();
    const Vec2 half = size / 2;
    return {world.Point(offset - half), world.Point(offset + Vec2{half.x, -half.y}),
            world.Point(offset + half), world.Point(offset + Vec2{-half.x, half.y})};
}

void Obstacle::onEnable() { Navigation::AddObstacle(*this); }

void Obstacle::onDisable() { Navigation::RemoveObstacle(*this); }

void Obstacle::onMoved() { Navigation::MoveObstacle(*this); }

void Obstacle::Read(const Attributes& attributes) {
    SetSize(attributes.Pair("size", size));
    SetOffset(attributes.Pair("offset", offset));
}

}  // namespace engine
