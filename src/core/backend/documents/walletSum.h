#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace orvanthal {

// An amount after a change. It stops at the highest one that can be kept instead of turning into a debt.
inline int walletSum(int64_t amount, int64_t difference) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(amount + difference, Limits::min(), Limits::max()));
}

}  // namespace orvanthal
