#pragma once

#include <string>

namespace orvanthal {

// One row of a leaderboard. Other players' devices wrote its texts: they may hold anything.
struct RankScore {
    std::string uid;
    std::string nickname;
    int score = 0;
    std::string country;
};

}  // namespace orvanthal
