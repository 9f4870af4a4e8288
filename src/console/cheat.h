#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// The developer console of test builds.
class cheat : public engine::Component {
public:
    static inline bool isLog = false;  // the newest log lines show on the screen
    static inline std::string cheatPass;
};

}  // namespace orvanthal
