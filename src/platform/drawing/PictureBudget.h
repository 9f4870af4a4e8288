#pragma once

namespace engine {

// How many pixels of new pictures one frame may draw, so that opening a window full of them doesn't make
// the game stumble: the others follow in the next frames.
class PictureBudget {
public:
    // Begins a frame. One that is saved waits for everything that belongs on it.
    static void Begin(bool isPatient);
    // Whether a picture may be made at once.
    static bool Take(float pixels);
    // Whether a picture is too large for any frame and has to be made by another thread.
    static bool IsTooLarge(float pixels);
};

}  // namespace engine
