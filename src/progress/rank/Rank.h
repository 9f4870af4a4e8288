#pragma once

namespace orvanthal {

// The leaderboard.
class Rank {
public:
    static void Hide() {}
};

}  // namespace orvanthal
