#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/state/PerPlayer.h"
#include "app/tool/DateTime.h"
#include "backend/documents/RankScore.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The leaderboard: posts the player's scores, and shows the best players and the player's own rank. There
// are three boards, named after their maps: "tiny" and "boss" count cleared stages, "infinite" seconds.
class Rank {
public:
    // The server keeps the score only when it is the player's best. One whose post fails is dropped.
    static engine::Task<> Post(std::string map_type, int score);
    static engine::Task<> Post_own(std::string map_type);  // what the player has reached there

    static void Show(const std::string& rank_type);  // opens once the board is loaded
    static void Hide();

private:
    static engine::Node& tr();
    static engine::Node& trContent_general();

    static engine::Task<> Open(std::string rank_type);
    static engine::Task<> Load(std::string map_type);
    static bool ShouldSyncServerData(const std::string& map_type);
    static void Reset();
    static bool isRankData();
    static int session_id();  // the player's channel

    static void SetUI();
    static void SetUI_myRank();
    static void SetUI_list();
    static void Set_item(const std::string& type, int place);

    static inline std::string selected_rank_type;
    static inline bool isShowing = false;
    // What was loaded in this run, by board.
    static PerPlayer<std::map<std::string, std::vector<RankScore>>> data;
    static PerPlayer<std::map<std::string, DateTime>> updatedTimes;
    static PerPlayer<std::map<std::string, int>> myRank;

public:
    // --- Nothing in the game calls these. ---
    static bool isShow();
    static void SetUI_leftTime();  // says when the server made the list
};

}  // namespace orvanthal
