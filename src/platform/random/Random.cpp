#include "platform/random/Random.h"

#include <cmath>
#include <random>

namespace engine {
namespace {

std::mt19937& source() {
    static std::mt19937 instance(std::random_device{}());
    return instance;
}

// The library's own distributions differ from one system to the next; a seed must give the same battle
// everywhere. A float holds 24 bits exactly.
constexpr uint32_t steps = 1u << 24;
uint32_t draw() { return source()() >> 8; }

}  // namespace

void Random::Seed(uint32_t seed) { source().seed(seed); }

float Random::Share() { return static_cast<float>(draw()) / static_cast<float>(steps - 1); }

float Random::BelowOne() { return static_cast<float>(draw()) / static_cast<float>(steps); }

float Random::Between(float from, float to) { return std::lerp(from, to, Share()); }

int Random::Whole(int from, int end) {
    if (end <= from) return from;
    const auto count = static_cast<uint64_t>(static_cast<int64_t>(end) - from);
    return static_cast<int>(from + static_cast<int64_t>(source()() * count >> 32));
}

}  // namespace engine
