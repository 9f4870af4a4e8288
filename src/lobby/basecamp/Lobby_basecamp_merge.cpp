/*
 * Merges all spare parts in one go. After the player agrees, the parts are grouped by grade and
 * cut into sets of fusion_source_count, and each set adds its ids and one part of the next grade
 * to a single Trade. The log entries are prepared along the way but sent only when that trade has
 * succeeded. OneAtATime keeps a second run from starting while the first still waits.
 */
#include <span>
#include <vector>

#include "account/telemetry/nimbo_service.h"
#include "app/tool/Filled.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "player/keys_class.h"
#include "player/store/userData.h"
#include "progress/rewards/Rewards_generator.h"
#include "progress/rewards/Trade.h"

namespace orvanthal {
namespace {

const char* const mergeSource = "part_merge";

// Those that are in no deck and have a grade above them.
engine::IdMap<userData::Ids> sparePartsByGrade() {
    // Grades count from 0, so with five grades the top is 4, and parts of grade 4 are left out for
    // want of a higher one.
    const int topGrade = static_cast<int>(keys_class::grades.size()) - 1;
    engine::IdMap<userData::Ids> spare;
    for (const int uniqueId : userData::Get_myPartIdsAll()) {
        const int gradeId = userData::Get_gradeId("part", uniqueId);
        if (gradeId >= topGrade) continue;
        // The group is made before the part is checked, so a grade may end up with an empty list;
        // the merge loop simply passes over it.
        userData::Ids& group = spare[gradeId];
        if (uniqueId >= 0 && !userData::Is_equipped_part(uniqueId)) group.push_back(uniqueId);
    }
    return spare;
}

Reward_record mergedPart(std::span<const int> parts, int gradeId) {
    Record::Texts codes;
    for (const int uniqueId : parts) codes.push_back("P" + tool::StrN(userData::Get_partId(uniqueId)));
    Reward_record result = Rewards_generator::GetReward_part(-1, gradeId + 1, "general");
    // The codes and the old grade travel inside the reward record, where mergeLogs reads them
    // back.
    result.Set("FPT", codes);
    result.Set("FRA", tool::StrN(gradeId));
    return result;
}

// One for each part that went into the result.
std::vector<Reward_log_record> mergeLogs(const Reward_record& result) {
    std::vector<Reward_log_record> logs;
    for (const std::string& code : result.List("FPT")) {
        Reward_log_record& log = logs.emplace_back();
        log.Set("type", "sink");
        log.Set("value", code);
        log.Set("RAR", result.Text("FRA"));
        log.Set("delta", "1");
        log.Set("source", mergeSource);
        log.Set("TPR", "P" + result.Nested("stats").Text("id"));
        log.Set("TRA", result.Nested("stats").Text("grade_id"));
    }
    return logs;
}

}  // namespace

void Lobby_basecamp::Press_mergeAll() {
    const std::string rule = Filled(json::strUI(text::mergeRule),
                                    {{"{name}", json::strUI(text::part)},
                                     {"{count_before}", tool::Set_yellow(tool::StrN(fusion_source_count))},
                                     {"{count_after}", tool::Set_yellow("1")}});
    Dialog_notice::Show(
        json::strUI(text::notice), rule + "\n" + json::strUI(text::shallWeGoOn),
        [] { Process_mergePartAll().Detach(); }, nullptr, true, json::strUI(text::mergeAllMaterials), true,
        "left", "submit_mergeAll");
}

engine::Task<> Lobby_basecamp::Process_mergePartAll() {
    // Lives until the coroutine ends, through the wait for the trade, so every way out releases
    // it.
    const OneAtATime run{isMerging};
    if (!run) co_return;
    Trade trade;
    trade.source = mergeSource;
    trade.category = "part";
    std::vector<std::vector<Reward_log_record>> logs;
    // The groups are taken once, before any merge. Parts made in this run are not merged again in
    // it.
    for (const auto& [gradeId, spare] : sparePartsByGrade()) {
        // What doesn't fill a set stays with the player: if a merge took 3, then 7 parts would
        // give two merges and leave one over.
        for (std::span<const int> left = spare; std::ssize(left) >= fusion_source_count;
             left = left.subspan(fusion_source_count)) {
            const auto parts = left.first(fusion_source_count);
            trade.uniqueIds.insert(trade.uniqueIds.end(), parts.begin(), parts.end());
            trade.rewards.push_back(mergedPart(parts, gradeId));
            logs.push_back(mergeLogs(trade.rewards.back()));
        }
    }
    // Empty when no grade has enough spare parts for even one set, so no trade is started.
    if (trade.rewards.empty()) {
        Toast::Show(Filled(json::strUI(text::notEnough), {{"{name}", json::strUI(text::materials)}}),
                    "negative");
        co_return;
    }
    const bool isMade = co_await Trade::Run(trade);
    if (!isMade) co_return;
    for (const auto& ofOneMerge : logs) nimbo_service::Track(ofOneMerge);
}

}  // namespace orvanthal
