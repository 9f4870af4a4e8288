/*
 * Keeps a best score for each stage, channel and user, and answers who leads and where the player
 * stands. PostScore compares and writes in one transaction, so a lower score can't replace a
 * higher one. GetMyRank counts the stored scores above the player's own, while GetScores reads a
 * ready summary from a second collection. The list and the place can therefore differ until the
 * summary holds the newest scores.
 */
#include "backend/documents/firebase_store_rank.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <ranges>

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "platform/documents/Documents.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Collections and documents alternate along a path, so these five parts name a collection. Adding
// the uid, as scoreOf does, names a document in it.
engine::DocumentPath scoresOf(const std::string& stageName, int channelId) {
    return engine::Path(firebase_store_rank::collection_name(), stageName, "channel",
                        std::to_string(channelId), "scores");
}

engine::DocumentPath scoreOf(const std::string& stageName, int channelId, const std::string& uid) {
    engine::DocumentPath path = scoresOf(stageName, channelId);
    path.push_back(uid);
    return path;
}

// Nothing when the field "score" holds no number.
std::optional<int> scoreIn(const engine::Fields& fields) {
    // Clamping comes first because converting a double outside the range of int is undefined: 3e9
    // becomes 2147483647. Fractions are cut off, so 1.9 becomes 1.
    const auto limited = [](double number) {
        using Limits = std::numeric_limits<int>;
        return static_cast<int>(std::clamp<double>(number, Limits::min(), Limits::max()));
    };
    const engine::Value* score = fields.Find("score");
    if (!score) return {};
    // The number may be stored whole or as a fraction, and each type has to be asked for
    // separately.
    if (const auto* whole = score->As<int64_t>()) return limited(static_cast<double>(*whole));
    if (const auto* fraction = score->As<double>()) return limited(*fraction);
    return {};
}

// Builds a list entry that tolerates gaps: a missing text field becomes empty. A score stored as
// text, such as "1200", is no number for scoreIn and goes through tool::ToInt instead.
RankScore toRankScore(const engine::Fields& entry) {
    const auto words = [&](const char* field) {
        const engine::Value* value = entry.Find(field);
        return value ? CloudCall::Text(*value) : "";
    };
    return {words("uid"), words("nickname"), scoreIn(entry).value_or(tool::ToInt(words("score"))),
            words("country")};
}

firebase_store_rank::TopList toTopList(const engine::Fields& summary, int limit) {
    firebase_store_rank::TopList top;
    const engine::Value* updated = summary.Find("updated");
    if (const auto* time = updated ? updated->As<engine::Timestamp>() : nullptr) {
        // Rounded down to the precision of DateTime, which may be coarser than that of the
        // server's time.
        top.updated = std::chrono::floor<DateTime::duration>(time->ToPoint());
    }
    const engine::Value* list = summary.Find("top10");  // holds more than its name says
    const auto* entries = list ? list->As<engine::Value::List>() : nullptr;
    if (!entries) return top;
    // Takes the entries in the order of the summary and stops early if there are fewer than limit,
    // which must not be negative. An entry that isn't a set of fields is skipped but still uses up
    // a place: with a limit of 3 and one such entry among the first three, two scores come back.
    for (const engine::Value& entry : *entries | std::views::take(limit)) {
        if (const auto* fields = entry.As<engine::Fields>()) top.scores.push_back(toRankScore(*fields));
    }
    // An empty list keeps the result that TopList starts with, so Success promises at least one
    // score.
    if (!top.scores.empty()) top.result = ServerResult::Success;
    return top;
}

}  // namespace

std::string firebase_store_rank::collection_name() { return CloudCall::Collection("rank"); }
std::string firebase_store_rank::collection_cache_name() { return CloudCall::Collection("rank_cache"); }

engine::Task<ServerResult> firebase_store_rank::PostScore(std::string stageName, std::string uid,
                                                          std::string nickname, int score,
                                                          std::string country_code, int channelId) {
    tool::tshow("Post score uid : " + uid + " | stage : " + stageName + " | country : " + country_code +
                " | channel : " + std::to_string(channelId) + " | nick : " + nickname +
                " | score : " + std::to_string(score));
    const engine::DocumentPath path = scoreOf(stageName, channelId, uid);
    const engine::Fields fields{{"uid", uid},
                                {"nickname", nickname},
                                {"score", score},
                                {"country", country_code},
                                {"updated", engine::Value::ServerTime{}}};
    bool isBest = false;
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document stored = co_await transaction.Get(path);
        // A first score is written whatever its value. After that it must be strictly higher: with
        // 500 stored, 500 is refused and 501 written. A stored document without a number counts as
        // 0.
        isBest = !stored.exists || scoreIn(stored.fields).value_or(0) < score;
        // Nickname and country are written along with the score, so they change only with a new
        // best.
        if (isBest) transaction.Merge(path, fields);
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        CloudCall::LogFailure("PostScores Error : ");
        co_return ServerResult::Error;
    }
    // Fail here means the stored score is at least as good, not that the call went wrong; that is
    // Error.
    co_return isBest ? ServerResult::Success : ServerResult::Fail;
}

engine::Task<firebase_store_rank::TopList> firebase_store_rank::GetScores(std::string stageName,
                                                                          int channelId, int limit) {
    const auto path = engine::Path(collection_cache_name(), stageName, "channel", std::to_string(channelId));
    try {
        const engine::Document summary = co_await engine::Documents::Get(path);
        co_return toTopList(summary.fields, limit);
    } catch (...) {
        CloudCall::LogFailure("GetScores(Cache) Error : ");
        co_return TopList{ServerResult::Error, {}, earliestDateTime};
    }
}

engine::Task<firebase_store_rank::Place> firebase_store_rank::GetMyRank(std::string stageName,
                                                                        int channelId) {
    const std::string uid = userData::uid_firebase();
    if (uid.empty()) co_return Place{};
    try {
        const engine::Document own = co_await engine::Documents::Get(scoreOf(stageName, channelId, uid));
        const std::optional<int> score = scoreIn(own.fields);
        // Without a score of their own the player has no place, and the count below is spared.
        if (!score) co_return Place{};
        engine::DocumentQuery better;
        better.collection = scoresOf(stageName, channelId);
        better.field = "score";
        better.test = engine::DocumentQuery::Test::Greater;
        better.value = *score;
        // Only strictly higher scores count, so equal ones share a place. Among 900, 700, 700 and
        // 500, both 700s have one ahead and are 2nd, and 500 is 4th.
        const int ahead = co_await engine::Documents::Count(better);
        co_return Place{ServerResult::Success, ahead + 1};
    } catch (...) {
        CloudCall::LogFailure("GetMyRank Error : ");
        co_return Place{ServerResult::Error};
    }
}

}  // namespace orvanthal
