#pragma once

namespace orvanthal {

// The daily, weekly and repeated quests.
class Quest {
public:
    static void Hide() {}
    static void Reset() {}  // forgets the rows, which are in the old language
};

}  // namespace orvanthal
