#pragma once

#include <SDL.h>

#include <cstdlib>

#include "platform/drawing/Display.h"

namespace bench {

// A window is drawn by the graphics driver. Without a screen this lets the driver draw it into memory.
inline void allowWindowWithoutScreen() {
    if (engine::Display::HasScreen()) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
}

}  // namespace bench
