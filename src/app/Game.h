#pragma once

#include "platform/drawing/Display.h"

namespace orvanthal {

// The whole game: makes the scene with the first object of the boot sequence. The program, play scripts
// and whole-game tests all begin here.
class Game {
public:
    static void Start(const engine::Display::Options& display);
};

}  // namespace orvanthal
