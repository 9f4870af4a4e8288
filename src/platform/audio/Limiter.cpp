#include "platform/audio/Limiter.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace engine {
namespace {

constexpr float ceiling = 32000;   // a little below the highest sample
constexpr float recovery = 0.01f;  // of what is missing, a window: back to normal in half a second

}  // namespace

void Limiter::Run(std::span<short> samples) {
    for (size_t i = 0; i < samples.size(); ++i) {
        if (place % window == 0) BeginWindow();
        if (place % 2 == 0) gain += step;
        loudest = std::max(loudest, std::abs(int{samples[i]}));
        const short heard = std::exchange(held[place], samples[i]);
        samples[i] = static_cast<short>(static_cast<float>(heard) * gain);
        place = (place + 1) % held.size();
    }
}

// The gain suits the window that is heard now. At its end it must also suit the one after it.
void Limiter::BeginWindow() {
    const float target = std::min(gain + (headroom - gain) * recovery,
                                  ceiling / static_cast<float>(std::max({loudest, next, 1})));
    step = (target - gain) / (window / 2);
    next = std::exchange(loudest, 0);
}

}  // namespace engine
