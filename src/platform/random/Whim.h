#pragma once

namespace engine {

// Chance that only decorates: which of six sounds, where a spark flies. How often it is asked depends on the
// frame rate and the player's switches, so it must not use up the draws that decide a battle (Random).
class Whim {
public:
    static float Between(float from, float to);
    static int Whole(int from, int end);  // without `end`
};

}  // namespace engine
