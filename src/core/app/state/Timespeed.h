#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Component.h"

namespace orvanthal {

// The one owner of the game's speed. Remembers whether the player chose 1x, 2x or 3x. Screens call
// Ingame::Set_slow, Set_restore and so on.
class Timespeed final : public engine::Component {
public:
    // "speed1x", "speed2x", "speed3x", "speedslow", "SPEED_PAUSE", "speedrestore".
    void Set_speed(std::string_view key);

    void start() override;

    std::string selected_speed = "speed1x";
};

}  // namespace orvanthal
