#pragma once

#include <cstdlib>

namespace bench {

// A window is drawn by the graphics driver. Without a desktop this lets the driver draw it into memory, and
// the sound go nowhere.
inline void allowWindowWithoutScreen() {
    if (std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY")) return;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
}

}  // namespace bench
