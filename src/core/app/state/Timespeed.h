#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Component.h"

namespace orvanthal {

class SpeedHold;

// The one owner of the game's speed. Remembers whether the player chose 1x, 2x or 3x, and who holds the game
// up meanwhile: whoever wants to keeps a SpeedHold.
class Timespeed final : public engine::Component {
public:
    // "speed1x", "speed2x", "speed3x" (at once, or when nothing holds the game up any more), "speedslow",
    // "SPEED_PAUSE", "speedrestore".
    void Set_speed(std::string_view key);

    // For SpeedHold.
    void Add(const SpeedHold& hold);
    void Remove(const SpeedHold& hold);

    void start() override;

    static constexpr float slow = 0.1f;
    std::string selected_speed = "speed1x";

private:
    float SpeedFor(std::string_view key) const;

    std::vector<const SpeedHold*> holds;
};

}  // namespace orvanthal
