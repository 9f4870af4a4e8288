#pragma once

#include <chrono>

namespace engine {

// The date and time outside the game, in UTC. Play scripts and tests may let it follow the frames that they
// drive, so that minutes pass in a moment, and skip ahead ("next Monday").
class WorldTime {
public:
    using Point = std::chrono::system_clock::time_point;

    static Point Now();
    // Grows evenly, also while the machine sleeps, whatever date the device is set to.
    static std::chrono::duration<double> SinceBoot();
    static void FollowFrames();
    static void Set(Point now);
};

}  // namespace engine
