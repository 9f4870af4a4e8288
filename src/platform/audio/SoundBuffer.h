#pragma once

#include <cstddef>
#include <vector>

namespace engine {

// Sound while it is being made: two channels of samples around 0.
struct SoundBuffer {
    static constexpr int rate = 44100;  // samples a second

    explicit SoundBuffer(float seconds, bool isLoop = false)
        : left(static_cast<size_t>(seconds * rate)), right(left.size()), isLoop(isLoop) {}

    size_t Length() const { return left.size(); }
    // What goes beyond the end of a loop begins it again; otherwise it is cut off.
    void Add(size_t at, float toLeft, float toRight) {
        if (at >= left.size()) {
            if (!isLoop) return;
            at %= left.size();
        }
        left[at] += toLeft;
        right[at] += toRight;
    }
    // Brings the loudest sample to this level.
    void SetPeak(float peak);
    // Room around the sound: `share` of it comes back from the walls.
    void AddRoom(float share);
    // 16-bit samples, left and right in turns.
    std::vector<short> ToSamples() const;

    std::vector<float> left;
    std::vector<float> right;
    bool isLoop;
};

}  // namespace engine
