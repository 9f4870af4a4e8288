#include "platform/random/Whim.h"

#include <algorithm>
#include <random>

namespace engine {
namespace {

// The same in every run: nobody can tell, and a script's pictures stay the same.
std::minstd_rand whims;

}  // namespace

float Whim::Between(float from, float to) { return std::uniform_real_distribution<float>(from, to)(whims); }

int Whim::Whole(int from, int end) {
    return std::uniform_int_distribution<int>(from, std::max(from, end - 1))(whims);
}

}  // namespace engine
