#pragma once

namespace orvanthal {

// What the bars above the battle and the hand of cards below it cover of the screen, in shares of its height.
struct HudRows {
    static constexpr float above = 0.12f;
    static constexpr float below = 0.15f;
};

}  // namespace orvanthal
