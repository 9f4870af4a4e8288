#pragma once

#include <set>
#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// What the player's progress has gained since a moment: stats, quests, marks, time stamps, purchases at the
// festival, and what this device counts. As a text it outlives the game, and can be made once more, or taken
// back, after the next start.
class ProgressChange {
public:
    ProgressChange();  // the moment

    std::string SinceThen() const;  // empty when nothing changed; what was taken away doesn't count
    // On a save that never had the change, what went further meanwhile stays.
    static void Make(const std::string& change, bool isOnAnotherSave);
    static void TakeBack(const std::string& change);

private:
    engine::OrderedMap<int> stats;
    engine::IdMap<int> quests;
    engine::OrderedMap<std::set<int>> marks;
    engine::OrderedMap<std::string> timeStamps;
    engine::OrderedMap<std::string> device;
    engine::OrderedMap<std::vector<int>> purchases;
};

}  // namespace orvanthal
