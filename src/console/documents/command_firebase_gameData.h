#pragma once

#include <set>
#include <string>
#include <vector>

#include "backend/ServerResult.h"
#include "backend/documents/firebase_store_gameData.h"
#include "platform/tasks/Task.h"
#include "player/store/userData.h"

namespace orvanthal {

// Any player's save game in the cloud, and a copy of it to look at, well apart from this player's own data.
// A write counts only when its time is later than the stored one, and is then dated by the server: so it wins
// over whatever the player's device saved before. All of it fails while nobody is signed in.
class command_firebase_gameData {
public:
    using Cloud = firebase_store_gameData;

    static engine::Task<ServerResult> Set(std::string uid_target, std::string key, std::string value,
                                          DateTime localDateTime, std::string serverType);
    // Here `serverType` is the name of the collection itself; empty for the live one.
    static engine::Task<ServerResult> Set_live(std::string uid_tester, std::string key, std::string value,
                                               DateTime localDateTime, std::string serverType);
    static engine::Task<Cloud::LoadAllAnswer> LoadAll(std::string uid);  // a live save

    // Fills those fields below that the copy has, and leaves the others. Throws when it can't be read.
    static void SetData_fromServerData(const std::string& key, const Cloud::Copy& data);
    static void Clear();

    static inline engine::IdMap<int> data_quest;
    static inline std::vector<std::string> conditionShopKeys;
    static inline engine::OrderedMap<std::string> data_timeStamps;
    static inline std::vector<int> completed_tutorial_topics;
    static inline std::vector<Record> data_post;
    static inline std::vector<int> data_routine_event;
    static inline engine::OrderedMap<int> data_player_stats;
    static inline userData::Decks data_decks;
    static inline engine::OrderedMap<int> data_enhance;
    static inline engine::OrderedMap<std::set<int>> data_isNews;
    static inline userData::ItemsByCategory data_myItems;
    static inline userData::ItemsByCategory data_myItems_temp;

    // --- Nothing in the game calls these. ---
    static engine::Task<Cloud::SetAllAnswer> SetAll(Cloud::Copies values);  // one's own test save
    static engine::Task<Cloud::LoadAnswer> Load(std::string key);           // one's own live save
};

}  // namespace orvanthal
