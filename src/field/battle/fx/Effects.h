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
    // The number of a hit, from one of the pools "tDamage_…". Where many show already, one that would hide
    // another is left out, and plain ones make room for all others: nobody could read a heap of them.
    static void Show_number(std::string_view pool, engine::Vec2 worldPosition, std::string number);

    static constexpr int mostHeaped = 8;
};

}  // namespace orvanthal
