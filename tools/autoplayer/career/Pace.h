#pragma once

#include <array>

// All that a career supposes of people: an ordinary player who neither pays nor watches adverts. Everything
// else is the game's own doing.
struct Pace {
    static constexpr std::array visitHours{8, 20};  // of each day, UTC
    static constexpr int minutesAVisit = 15;        // of battle; presents and purchases come on top

    // The first stages are won at once, the last ones at the third try.
    static constexpr float DefeatsAWin(int stage) { return static_cast<float>(stage) / 75; }
    static constexpr float shareOfALostBattle = 0.7f;  // that was fought before it was lost
    static constexpr int secondsBeforeABattle = 30;    // for the look at the stage, and the first draft
};
