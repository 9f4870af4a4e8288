#pragma once

#include <vector>

#include "platform/base/Rect.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// Lays a grid over a map's collider and notes once, on its first frame, which cells have ground to walk on.
// Nothing in the game uses it.
class GridCollisionChecker final : public engine::Component {
public:
    struct Cell {
        int i = 0;
        int j = 0;
    };

    engine::Vec2 GridToWorld(Cell cell) const;  // its middle
    Cell WorldToGrid(engine::Vec2 point) const;
    bool IsCellValid(Cell cell) const;
    bool CheckCollisionWhileDragging(engine::Vec2 point) const;  // whether one can walk there

    void start() override;

    engine::Ref<engine::Node> objMap;
    int gridWidth = 100;
    int gridHeight = 100;
    float cellWidth = 1;
    float cellHeight = 1;
    engine::Rect mapBounds;

private:
    std::vector<bool> walkable;  // row by row
};

}  // namespace orvanthal
