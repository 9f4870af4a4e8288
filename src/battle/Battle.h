#pragma once

namespace orvanthal {

// The battle.
class Battle {
public:
    static void GiveUp() {}  // asks first

    static inline bool isStartedWave = false;
};

}  // namespace orvanthal
