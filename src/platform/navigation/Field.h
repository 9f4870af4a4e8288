#pragma once

#include <deque>

#include "platform/navigation/GoalSearch.h"
#include "platform/navigation/Ground.h"
#include "platform/navigation/WalkMesh.h"

namespace engine {

// A loaded ground with its mesh, the obstacles that cut it, and the searches over it. Only this folder
// sees it.
class Field {
public:
    using Cut = std::vector<Vec2>;  // the corners of an obstacle

    explicit Field(Ground loaded);

    // Notes that the obstacles below a shape have changed.
    void Touch(const Cut& cut);
    // Builds the tiles anew whose obstacles have changed.
    void Carve(const std::vector<Cut>& cuts);

    const Ground& GetGround() const { return ground; }
    const WalkMesh& Mesh() const { return mesh; }
    std::vector<Vec2> Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to);

private:
    GoalSearch& SearchTo(const WalkMesh::Spot& goal);

    Ground ground;
    WalkMesh mesh;
    std::vector<bool> isTouched;      // tiles, row by row
    std::deque<GoalSearch> searches;  // kept for the next ones with the same goal
};

}  // namespace engine
