#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// The lists of owned items.
class userData_myItems {
public:
    static void Add(std::string_view category, int uniqueId, const Record& record);  // stores a copy
    static void Remove(int uniqueId, std::string_view category);
    static int Get_partId(int uniqueId);  // -1 when missing

    // --- Nothing in the game calls these. ---
    static userData::Ids towerUniqueIdsAll();
    static userData::Ids artifactIdsAll();
    static userData::Ids partIdsAll();
    static userData::Ids magicstoneIdsAll();
    static engine::OrderedMap<int> Get_parts(std::string_view category,
                                             int uniqueId);  // the five slots of a tower
};

}  // namespace orvanthal
