#pragma once

#include "platform/base/Vec2.h"

namespace engine {

class Node;

// Brings each touch to the topmost widget under it, and never to one behind. A finger that moves on a list
// scrolls it and presses nothing.
class TouchRouter {
public:
    // Deals with the frame's touches and wheel; called by the loop.
    static void Run();

    // The topmost node of the screens that takes a touch at a place of the display; nullptr where a touch
    // reaches the world.
    static Node* TopmostAt(Vec2 pixels);

    // False for a moment where a tap has closed its window: the second tap of a double tap was meant for that
    // window, not for what lay below.
    static bool TakesPress(Vec2 pixels);
    // The same for a button that goes with its press, so that another moves up under the finger.
    static void ExpectSecondTap(Vec2 pixels);
};

}  // namespace engine
