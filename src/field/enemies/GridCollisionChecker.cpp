#include "enemies/GridCollisionChecker.h"

#include <cmath>

#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"

namespace orvanthal {

void GridCollisionChecker::start() {
    const auto* collider = objMap ? objMap->Find<engine::Collider>() : nullptr;
    if (!collider) return;
    mapBounds = collider->Bounds();
    cellWidth = mapBounds.Width() / static_cast<float>(gridWidth);
    cellHeight = mapBounds.Height() / static_cast<float>(gridHeight);
    for (int j = 0; j < gridHeight; ++j) {
        for (int i = 0; i < gridWidth; ++i) {
            walkable.push_back(engine::Navigation::Nearest(GridToWorld({i, j}), cellWidth).has_value());
        }
    }
}

engine::Vec2 GridCollisionChecker::GridToWorld(Cell cell) const {
    return mapBounds.min + engine::Vec2{cellWidth * (static_cast<float>(cell.i) + 0.5f),
                                        cellHeight * (static_cast<float>(cell.j) + 0.5f)};
}

GridCollisionChecker::Cell GridCollisionChecker::WorldToGrid(engine::Vec2 point) const {
    const engine::Vec2 inside = point - mapBounds.min;
    return {static_cast<int>(std::floor(inside.x / cellWidth)),
            static_cast<int>(std::floor(inside.y / cellHeight))};
}

bool GridCollisionChecker::IsCellValid(Cell cell) const {
    return cell.i >= 0 && cell.i < gridWidth && cell.j >= 0 && cell.j < gridHeight;
}

bool GridCollisionChecker::CheckCollisionWhileDragging(engine::Vec2 point) const {
    const Cell cell = WorldToGrid(point);
    return !walkable.empty() && IsCellValid(cell) &&
           walkable[static_cast<size_t>(cell.j * gridWidth + cell.i)];
}

}  // namespace orvanthal
