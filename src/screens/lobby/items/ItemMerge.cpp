#include "lobby/items/ItemMerge.h"

#include "app/tool/tool.h"
#include "backend/telemetry/nimbo_service.h"
#include "player/store/userData.h"
#include "progress/rewards/Trade.h"

namespace orvanthal {
namespace {

Reward_record resultOf(const ItemMerge& merge, const std::vector<int>& set) {
    Record::Texts codes;
    for (const int uniqueId : set)
        codes.push_back(merge.letter + tool::StrN(userData::Get_itemId(merge.category, uniqueId)));
    const int grade = userData::Get_gradeId(merge.category, set.front());
    Reward_record result = merge.draw(grade + 1);
    result.Set(merge.fromKey, codes);
    result.Set("FRA", tool::StrN(grade));
    return result;
}

// A record for each item that went into the result.
void Set_nblogs(const ItemMerge& merge, const Reward_record& result) {
    const Item_record& made = result.Nested("stats");
    nimbo_service::Records logs;
    for (const std::string& code : result.List(merge.fromKey)) {
        Event_log_record& log = logs.emplace_back();
        log.Set("type", "sink");
        log.Set("value", code);
        log.Set("RAR", result.Text("FRA"));
        log.Set("delta", "1");
        log.Set("source", merge.source);
        log.Set(merge.intoKey, merge.letter + made.Text("id"));
        log.Set("TRA", made.Text("grade_id"));
    }
    nimbo_service::Track(logs);
}

}  // namespace

engine::Task<> ItemMerge::Run(Sets sets) const {
    Trade trade{source, category, {}, {}, redraw};
    for (const std::vector<int>& set : sets) {
        trade.uniqueIds.insert(trade.uniqueIds.end(), set.begin(), set.end());
        trade.rewards.push_back(resultOf(*this, set));
    }
    const bool isMade = co_await Trade::Run(trade);
    if (!isMade) co_return;
    for (const Reward_record& result : trade.rewards) Set_nblogs(*this, result);
}

}  // namespace orvanthal
