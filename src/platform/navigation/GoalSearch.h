#pragma once

#include "platform/navigation/WalkMesh.h"
#include "platform/navigation/WalkPath.h"

namespace engine {

// The ways to one goal from everywhere, found in a single search from the goal outwards. Only this folder
// sees it.
class GoalSearch {
public:
    GoalSearch(const WalkMesh& mesh, const WalkMesh::Spot& goal);

    // Whether the search serves a goal too: a point close to its own, on the same polygon.
    bool Serves(const WalkMesh::Spot& goal) const;
    // The corners of the way; both ends must be connected.
    std::vector<Vec2> Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to) const;

private:
    const WalkMesh& mesh;
    WalkMesh::Spot goal;
    std::vector<dtPolyRef> next;  // for each polygon the one that follows on the way to the goal
};

}  // namespace engine
