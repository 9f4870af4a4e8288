/*
 * Tests the two sides of the ranking: a player's own entry, which changes only for a higher score,
 * and the cached top list, whose rows may hold values of unexpected kinds.
 */
#include "backend/documents/firebase_store_rank.h"

#include <limits>

#include "backend/CloudTest.h"

namespace orvanthal {

using RankDocuments = CloudTest;

TEST_F(RankDocuments, KeepOnlyTheBestScoreAndRankIt) {
    userData::Set_uid_firebase(firebase::uid());
    const auto post = [](int score, const std::string& name = "Ada") {
        return Ask(firebase_store_rank::PostScore("tiny", firebase::uid(), name, score, "SE", 0));
    };
    const auto entry = engine::Path("rank_test", "tiny", "channel", "0", "scores", firebase::uid());
    EXPECT_EQ(Ask(firebase_store_rank::GetMyRank("tiny", 0)).result, ServerResult::Fail);
    EXPECT_EQ(post(80), ServerResult::Success);
    EXPECT_EQ(post(80), ServerResult::Fail);
    EXPECT_EQ(post(90), ServerResult::Success);
    EXPECT_EQ(post(85), ServerResult::Fail);
    // An equal score is refused whole, so the new name isn't stored either.
    EXPECT_EQ(post(90, "Eve"), ServerResult::Fail);
    EXPECT_EQ(Read(entry).At("nickname"), engine::Value("Ada"));
    EXPECT_EQ(Read(entry).At("score"), engine::Value(90));
    EXPECT_EQ(Read(entry).At("country"), engine::Value("SE"));
    Write(engine::Path("rank_test", "tiny", "channel", "0", "scores", "best"), {{"score", 100}});
    Write(engine::Path("rank_test", "tiny", "channel", "0", "scores", "equal"), {{"score", 90}});
    // The rank is one more than the number of higher scores: 100 is above, the equal 90 is not,
    // which gives 2.
    EXPECT_EQ(Ask(firebase_store_rank::GetMyRank("tiny", 0)).rank, 2);
}

TEST_F(RankDocuments, ReadWhateverTheTopListHolds) {
    const auto entry = [](engine::Value score) { return engine::Value(engine::Fields{{"score", score}}); };
    // The limit of 5 counts entries before bad ones are dropped. The first is cut to the largest
    // int, "42" is read as a number, "no map" is skipped, 41.9 becomes 41 and "x" becomes 0, so
    // four rows remain and 7 is never reached.
    const engine::Value::List entries{
        entry(int64_t{1} << 40), entry("42"), "no map", entry(41.9), entry("x"), entry(7)};
    Write(engine::Path("rank_cache_test", "boss", "channel", "0"), {{"top10", entries}});
    const auto top = Ask(firebase_store_rank::GetScores("boss", 0, 5));
    std::vector<int> scores;
    for (const RankScore& row : top.scores) scores.push_back(row.score);
    EXPECT_EQ(scores, (std::vector{std::numeric_limits<int>::max(), 42, 41, 0}));
    EXPECT_EQ(Ask(firebase_store_rank::GetScores("tiny", 0, 5)).result, ServerResult::Fail);
}

}  // namespace orvanthal
