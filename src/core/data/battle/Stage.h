#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

// A stage that is chosen, fought or told of. A battle gets its own at the beginning, and hands it on to all
// that follows from it: by then the player may have chosen another.
struct Stage {
    // "tiny" has the normal stages; the others are "boss", "infinite", "test" and challenges:
    // "challenge_part".
    std::string map = "tiny";
    int id = 0;  // counts from 0 and shows as id + 1

    // Cleared one after the other; the first victory on each is remembered.
    bool isNumbered() const { return isNumbered(map); }
    static bool isNumbered(std::string_view map) { return map == "tiny" || map == "boss"; }
    bool isChallenge() const { return map.starts_with("challenge_"); }
    bool isEndless() const { return map == "infinite"; }
    // The table that has its waves: challenges are fought on normal stages.
    std::string table() const { return isChallenge() ? "tiny" : map; }
};

}  // namespace orvanthal
