#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/navigation/WalkPath.h"

namespace engine {

class Obstacle;

// The ground that agents walk on, and the ways over it. Obstacles cut it: every answer is about the
// ground as it is at this moment.
//
// A map's ground is a file below assets/navigation; the README there describes it.
class Navigation {
public:
    // Puts the ground of a file in place of what was there. The answer is for Remove; 0 when the file is
    // missing or broken.
    static int Load(std::string_view name);
    // Takes the ground away again, unless another one has replaced it meanwhile.
    static void Remove(int ground);

    // The way between two points. Many calls with the same goal share one search. What stands close to the
    // ground (half a unit) counts as on it.
    static WalkPath FindPath(Vec2 from, Vec2 to);

    struct GroundPoint {
        Vec2 position;
        std::string area;
    };
    // The point of the ground nearest to a point, no farther away than a radius.
    static std::optional<GroundPoint> Nearest(Vec2 point, float radius);
    static bool IsOnGround(Vec2 point);

private:
    friend class Obstacle;

    static void AddObstacle(Obstacle& obstacle);
    static void MoveObstacle(Obstacle& obstacle);
    static void RemoveObstacle(Obstacle& obstacle);
};

}  // namespace engine
