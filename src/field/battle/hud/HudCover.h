#pragma once

namespace orvanthal {

// What the HUD covers of the screen: the bars above the battle, the hand of cards below it, and the minimap
// on its left. All in shares of the screen's height, which decides the size of the HUD.
struct HudCover {
    static constexpr float above = 0.12f;
    static constexpr float below = 0.15f;
    static constexpr float left = 0.09f;
};

}  // namespace orvanthal
