#pragma once

#include "platform/drawing/Display.h"

namespace orvanthal {

// The whole game: opens the display and makes the scene, whose first object begins the boot sequence. The
// program, play scripts and whole-game tests all begin here.
class Game {
public:
    static void Start(const engine::Display::Options& options);
};

}  // namespace orvanthal
