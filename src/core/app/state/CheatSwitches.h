#pragma once

#include <string>

namespace orvanthal {

// What the developer console has switched on, for those who heed it; `cheat` inherits it. Nothing is on
// outside of test builds.
struct CheatSwitches {
    static inline std::string cheatPass;            // the line that was typed last
    static inline bool isLog = false;               // the newest log lines show on the screen
    static inline bool isInvincible = false;        // every hit on an enemy counts a thousandfold
    static inline bool isInvincible_enemy = false;  // or next to nothing
};

}  // namespace orvanthal
