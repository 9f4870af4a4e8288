#pragma once

#include <array>
#include <cstddef>
#include <span>

namespace engine {

// Keeps the sum of all sounds below full scale. They are mixed at a quarter of their loudness, which leaves
// room for many at once. The limiter brings the sum back up, and turns it down for a moment where that would
// be too loud. It hears the sum 3 ms before the player does, so it never has to cut off a wave.
class Limiter {
public:
    static constexpr int headroom = 4;  // so many times as loud as full scale may the mix become

    // Samples of the mix, left and right in turns.
    void Run(std::span<short> samples);

private:
    static constexpr size_t window = 2 * 64;  // samples that share a change of loudness
    void BeginWindow();

    std::array<short, 2 * window> held{};  // the window that is heard, and the next one
    size_t place = 0;
    int loudest = 0;  // of the window that comes in
    int next = 0;     // and of the one that is heard next
    float gain = headroom;
    float step = 0;  // of the gain, from one pair of samples to the next
};

}  // namespace engine
