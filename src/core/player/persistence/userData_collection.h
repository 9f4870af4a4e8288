#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// Entries of the collection: which are complete, and whose reward was taken. Nothing here queues a save.
// Nothing in the game uses it.
class userData_collection {
public:
    static userData::Collection& data() { return userData::data_collection; }
    static void Add(std::string_view category, int id);
    static void Set_rewarded(std::string_view category, int id);
    static bool isCompleted(std::string_view category, int id);
    static bool isRewarded(std::string_view category, int id);

    // A copy on this device.
    static void Load();
    static void Save();
};

}  // namespace orvanthal
