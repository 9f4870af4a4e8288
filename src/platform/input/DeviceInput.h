#pragma once

namespace engine {

// Reads the device: fingers, mouse, keys, and what happens to the game's window. The only place that does.
class DeviceInput {
public:
    // Hands everything since the last call to Input and to the loop's callbacks. Called by the loop before
    // a frame; does nothing where there is no window.
    static void Pump();
    // Sleeps until there is something to hand on, or for so long.
    static void Wait(float seconds);

    // Whether the player writes into a field: only then is there a keyboard on a phone's screen, and an input
    // method on a computer. What it was composing is gone afterwards.
    static void SetTyping(bool isTyping);
};

}  // namespace engine
