#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <string>

#include "../Lives.h"
#include "Flow.h"

// One way in which things may go once a flow is prepared, life after life.
class Timeline {
public:
    Timeline(const Flow& flow, const Lives& prepared, uint32_t seed = 1);

    // The next life: the player comes into the lobby, and `play` is done in that life's process. Gives back
    // its text, which is empty when the game was killed; throws what went wrong.
    std::string Live(const std::function<std::string()>& play);

private:
    const Flow& flow;
    Lives lives;
    uint32_t seed;
    std::chrono::minutes passed{0};  // since the first life
};
