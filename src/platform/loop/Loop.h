#pragma once

#include <functional>

namespace engine {

// The heartbeat of the game: time, input, workers' answers, physics, components, tasks, layout, picture.
//
// Neither the speed nor the frame rate may decide a battle, so a frame with more game time than
// Clock::fixedStep is played as several equal steps. To components each is a frame of its own; only the first
// has real time and input.
class Loop {
public:
    // Runs until Quit, with the display's pace. While nobody can see the window, nothing moves and nothing
    // sounds, as on a phone; the first frame after it has all the real time that has passed.
    static void Run();
    // One frame of a given length. Tests and play scripts call it by hand, as fast as they like; while
    // outside work is under way (files, database, downloads) it takes as long as it says.
    static void Step(float realSeconds);

    // How much of the next step of the physics has passed, 0 to 1: for what is seen to glide between them.
    static float FixedStepShare();

    static void Quit();
    static bool IsQuitting();

    // The player left the game or came back (phone call, home key, another window).
    static std::function<void(bool isPaused)> onPaused;
    static std::function<void(bool hasFocus)> onFocus;
};

}  // namespace engine
