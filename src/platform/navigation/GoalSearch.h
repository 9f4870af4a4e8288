#pragma once

#include <functional>
#include <queue>
#include <utility>
#include <vector>

#include "platform/navigation/WalkMesh.h"

namespace engine {

// The ways to one goal from everywhere, found in a single search from the goal outwards. It goes as far as
// the farthest start that was asked for. Only this folder sees it.
//
// The search goes from door to door (the borders between polygons) and measures each way as it would be
// walked, pulled tight around the corners. Measuring from the middle of one door to that of the next, as is
// common, sends walkers on detours where polygons are large.
class GoalSearch {
public:
    GoalSearch(const WalkMesh& mesh, WalkMesh::Spot goal);

    // Whether the search serves a goal too: a point close to its own, on the same polygon.
    bool Serves(const WalkMesh::Spot& other) const;
    // The corners of the way; both ends must be connected.
    std::vector<Vec2> Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to);

private:
    static constexpr int none = -1;

    // The way on behind a door.
    struct Step {
        int nextDoor = none;   // none when the goal lies behind this one
        float length = 1e30f;  // from the door's middle to the goal
        float leftLength = 0;  // from its ends
        float rightLength = 0;
        bool isFinal = false;
    };
    // Where a way that begins with a door first changes its direction.
    struct Turn {
        Vec2 corner;
        int door = none;  // whose end the corner is; none when it is the goal
        bool isLeft = false;
    };

    Turn FirstTurn(Vec2 from, int door, Vec2 end) const;
    float LengthFrom(Vec2 from, int door) const;
    void Cross(int polygon, int nextDoor);
    void GrowTo(float length);
    int BestDoor(const WalkMesh::Spot& from);

    const WalkMesh& mesh;
    WalkMesh::Spot goal;
    std::vector<Step> steps;                                              // for each door
    using Entry = std::pair<float, int>;                                  // length, door
    std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;  // doors at the edge of the search
};

}  // namespace engine
