#pragma once

#include <string>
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
    // The number of a hit, from one of the pools "tDamage_…". In a crowd some are left out: nobody could read
    // them, and they would hide the way.
    static void Show_number(std::string_view pool, engine::Vec2 worldPosition, std::string number);

    static constexpr int mostNumbers = 80;
};

}  // namespace orvanthal
