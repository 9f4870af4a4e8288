#pragma once

#include <string>
#include <vector>

#include "app/tool/DateTime.h"
#include "backend/ServerResult.h"
#include "backend/documents/RankScore.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The leaderboards' documents: one with each player's best score for a board and channel, and a list of the
// best that the server keeps (hosted/server/duties.json).
class firebase_store_rank {
public:
    struct TopList {
        ServerResult result = ServerResult::Fail;  // Success only with at least one row
        std::vector<RankScore> scores;             // the best first
        DateTime updated = earliestDateTime;       // when the server made it
    };
    struct Place {
        ServerResult result = ServerResult::Fail;  // Fail: the player has no score there
        int rank = -1;                             // equal scores share one
    };

    // Fail: the stored score is at least as high, and nothing changes.
    static engine::Task<ServerResult> PostScore(std::string stageName, std::string uid, std::string nickname,
                                                int score, std::string country_code, int channelId);
    static engine::Task<TopList> GetScores(std::string stageName, int channelId, int limit);
    static engine::Task<Place> GetMyRank(std::string stageName, int channelId);

    static std::string collection_name();
    static std::string collection_cache_name();
};

}  // namespace orvanthal
