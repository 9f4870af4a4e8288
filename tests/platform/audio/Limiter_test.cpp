#include "platform/audio/Limiter.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <vector>

using namespace engine;

// Half a second of music, one of a battle that is nearly four times too loud, and two of music again.
TEST(Limiter, TurnsAMixDownInsteadOfCuttingItOff) {
    constexpr int rate = 44100;
    constexpr float loud = 32700;  // times the headroom
    constexpr float quiet = 2000;
    std::vector<short> mix;
    for (int i = 0; i < 3.5f * rate; ++i) {
        const float volume = i > rate / 2 && i < 1.5f * rate ? loud : quiet;
        const float wave = std::sin(static_cast<float>(i % 441) * 2 * 3.14159265f / 441);  // 100 Hz
        mix.push_back(static_cast<short>(volume * wave));
        mix.push_back(static_cast<short>(-volume * wave));
    }
    // The sound card asks for any amount at a time.
    Limiter limiter;
    for (size_t i = 0; i < mix.size(); i += 1000) {
        limiter.Run(std::span(mix).subspan(i, std::min<size_t>(1000, mix.size() - i)));
    }

    const auto loudest = [&](float from, float to) {
        const auto at = [&](float second) { return mix.begin() + 2 * static_cast<int>(second * rate); };
        return *std::max_element(at(from), at(to));
    };
    EXPECT_NEAR(loudest(0, 0.49f), quiet * Limiter::headroom, 10) << "what is not too loud stays as it is";
    EXPECT_LE(loudest(0.49f, 1.51f), 32000);
    EXPECT_GE(loudest(1, 1.4f), 31000);
    EXPECT_NEAR(loudest(3, 3.5f), quiet * Limiter::headroom, 100) << "and comes back";
    // A wave that is cut off stays at its top for several samples.
    int flat = 0;
    for (size_t i = 4; i < mix.size(); i += 2) {
        if (mix[i] > 31000 && mix[i] == mix[i - 2] && mix[i] == mix[i - 4]) ++flat;
    }
    EXPECT_EQ(flat, 0);
}
