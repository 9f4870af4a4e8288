#pragma once

#include <functional>

namespace engine {

// The way back from other threads: what they post here runs on the main thread, in order, at the
// beginning of the next frame.
class MainThread {
public:
    static void Post(std::function<void()> step);

    // Runs what was posted; called by the loop.
    static void RunPosted();
    // Waits until something is posted, at most so long. For loops that run faster than real time.
    static void WaitForPost(float seconds);
};

}  // namespace engine
