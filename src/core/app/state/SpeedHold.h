#pragma once

#include "platform/scene/Ref.h"

namespace orvanthal {

class Timespeed;

// Slows or stops the game's time until it ends, be it by End or with its owner: a window keeps one for as
// long as it is open. The strongest of all counts, and after the last one the speed that the player chose is
// back. What began in a battle ends with it at the latest.
class SpeedHold {
public:
    constexpr SpeedHold() = default;  // holds nothing yet
    ~SpeedHold() { End(); }
    SpeedHold(const SpeedHold&) = delete;
    SpeedHold& operator=(const SpeedHold&) = delete;

    void Slow();  // nearly still
    void Stop();
    void End();

    // What it leaves of a speed.
    float Limit(float speed) const;

private:
    void Begin(float most);

    engine::Ref<Timespeed> held;
    float mostSpeed = 0;
    bool isOfBattle = false;
};

}  // namespace orvanthal
