#pragma once

namespace engine {

// The time of the running frame. Game time runs with the scale (0 stands still, 3 is three times as
// fast); real time never stops.
class Clock {
public:
    static float Delta();      // game seconds since the last frame
    static float RealDelta();  // real seconds since the last frame
    static double Now();       // game seconds since the program began
    static double RealNow();   // real seconds since the program began

    static float Scale();
    static void SetScale(float scale);

    // The step of physics and fixed updates, in game time.
    static constexpr float fixedStep = 0.02f;

    // False in the steps of a long frame that no picture follows: what is only seen needn't keep up in them.
    static bool IsSeen() { return isSeen; }

    // Called by the loop, and by tests that drive the game by hand.
    static void Advance(float realSeconds) { Advance(realSeconds, realSeconds); }
    // The same where the game shall follow only a part of the time that has passed.
    static void Advance(float realSeconds, float playedSeconds, bool isLastStep = true);

private:
    static inline bool isSeen = true;
};

}  // namespace engine
