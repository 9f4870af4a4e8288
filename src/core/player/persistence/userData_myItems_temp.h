#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// The temporary inventory: items of the same kinds and form as the owned ones. Nothing here queues a save.
// Nothing in the game uses it.
class userData_myItems_temp {
public:
    static std::vector<std::string> Get_categories();
    static userData::Ids Get_uniqueIds(std::string_view category);
    // -1 when the item or the property is missing.
    static int Get_itemId(std::string_view category, int uniqueId);
    static int Get_gradeId_myTempItem(std::string_view category, int uniqueId);
    static int Get_levelId_myTempItem(std::string_view category, int uniqueId);
    static Record* Get_itemStats(std::string_view category, int uniqueId);  // live; nullptr when missing
    static engine::IdMap<Record*> Get_itemStats_all();
    static void Add(std::string_view category, int uniqueId, const Record& stats);
    static void Remove(int uniqueId, std::string_view category = "");  // "": wherever it is
};

}  // namespace orvanthal
