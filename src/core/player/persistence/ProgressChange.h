#pragma once

#include <set>
#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "player/store/Record.h"

namespace orvanthal {

// How the player's progress has changed since a moment: stats, quests, research, marks, time stamps,
// purchases at the festival, open offers, read letters, and what this device counts. As a text it outlives
// the game, and can be made once more, or taken back, after the next start.
class ProgressChange {
public:
    using Purchases = engine::OrderedMap<std::vector<int>>;
    using Offers = engine::OrderedMap<std::vector<std::string>>;
    using Letters = engine::OrderedMap<std::vector<Record>>;

    ProgressChange();  // the moment

    std::string SinceThen() const;  // empty when nothing changed
    // The save may have the change already, or be another device's: what went further meanwhile stays.
    static void Make(const std::string& change);
    static void TakeBack(const std::string& change);
    // Whether part of it is in no save, but counted by this device alone.
    static bool IsOfDevice(const std::string& change);

private:
    engine::OrderedMap<int> stats;
    engine::IdMap<int> quests;
    engine::OrderedMap<int> research;
    engine::OrderedMap<std::set<int>> marks;
    engine::OrderedMap<std::string> timeStamps;
    engine::OrderedMap<std::string> device;
    Purchases purchases;
    Offers offers;
    Letters letters;
};

}  // namespace orvanthal
