#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// The way back into the pools: see poolManager.
class poolManager_keep {
public:
    static void Keep(std::string_view type, engine::Node& obj);
    static void KeepEnemy(engine::Node& obj, engine::Node& holder);
    static void Clear();
};

}  // namespace orvanthal
