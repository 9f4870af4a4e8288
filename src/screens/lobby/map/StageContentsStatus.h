#pragma once

namespace orvanthal {

// Whether a stage may be played.
enum class StageContentsStatus {
    Limited = 0,             // outside the range that is open
    Preparing = 1,           // it has no waves yet
    LimitedPlayerLevel = 2,  // a boss stage, and the player's level is too low
    Available = 3,
};

}  // namespace orvanthal
