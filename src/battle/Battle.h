#pragma once

namespace orvanthal {

// The battle.
class Battle {
public:
    static inline bool isStartedWave = false;
};

}  // namespace orvanthal
