#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// The developer console of test builds.
class cheat : public engine::Component {
public:
    static inline bool isLog = false;  // the newest log lines show on the screen
    static inline std::string cheatPass;
    static inline bool isInvincible = false;        // every hit on an enemy counts a thousandfold
    static inline bool isInvincible_enemy = false;  // or next to nothing
};

}  // namespace orvanthal
