#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// Sparks, puffs and blasts: templates that play once at a place of the battle and are gone.
class Effects {
public:
    // Below the effects layer, at the size of towers and enemies times `scale`, for some seconds of game
    // time.
    static engine::Node& Show(std::string_view template_, engine::Vec2 worldPosition, float seconds,
                              float scale = 1);
};

}  // namespace orvanthal
