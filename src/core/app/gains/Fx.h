#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// Small signs that something was gained. Nothing in the game uses it.
class Fx {
public:
    // "+12" beside the icon of "gem", "diamond" or "idea".
    static void Show_rewardResource(std::string_view type, int amount);
    static void Show_spawn(engine::Node& target);  // a green flash
    // An icon that flies between two points of the screen.
    static void Make_resourceIcon(std::string_view type, int count, engine::Vec2 start, engine::Vec2 end);
};

}  // namespace orvanthal
