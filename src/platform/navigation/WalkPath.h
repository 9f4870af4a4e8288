#pragma once

#include <vector>

#include "platform/base/Vec2.h"

namespace engine {

// A planned way over the ground: straight from corner to corner, the start and the end included.
struct WalkPath {
    enum class Status {
        Invalid,   // no way at all: there is no ground under the start, or nothing was planned yet
        Partial,   // the goal is out of reach; the way leads to the nearest point that can be reached
        Complete,  // the way leads to the goal
    };

    Status status = Status::Invalid;
    std::vector<Vec2> corners;

    bool IsComplete() const { return status == Status::Complete; }
};

}  // namespace engine
