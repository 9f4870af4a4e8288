#pragma once

namespace engine {

// The few resolutions at which pictures and letters are made, so that a window that pops in or a camera
// that zooms doesn't need new ones with every frame.
class Resolution {
public:
    // What most of the screen is drawn at: pixels for a unit of the reference screen.
    static void SetMain(float pixelsPerUnit);

    // The number of the step that is fine enough, and what it stands for.
    static int Step(float pixelsPerUnit);
    static float PixelsPerUnit(int step);
    // The most pixels for a unit that the step is fine enough for.
    static float Finest(int step);
};

}  // namespace engine
