/*
 * Trades owned items of one category for upgrade stones in a single step. The ids are first cut
 * down to owned ones without repeats, then each item adds its stones and a log record to one
 * Trade, and that trade runs as a whole. The log records are sent only after the trade reports
 * success.
 */
#include "dialogs/items/Dialog_takeItem_dismantle.h"

#include <set>

#include "app/tool/OneAtATime.h"
#include "app/windows/BusyOverlay.h"
#include "backend/telemetry/nimbo_service.h"
#include "items/generators/RandomSystem.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_unit.h"
#include "player/store/userData.h"
#include "progress/rewards/Rewards.h"
#include "progress/rewards/Trade.h"

namespace orvanthal {
namespace {

// Set insertion fails for an id that was seen before, so a repeat is erased just like an id that
// isn't owned. With 7 and 8 owned, {7, 7, 9, 8} becomes {7, 8}, and no item is paid for twice.
std::vector<int> ownedOnceEach(const std::string& category, std::vector<int> uniqueIds) {
    std::set<int> seen;
    std::erase_if(uniqueIds,
                  [&](int id) { return !userData::HasItem(category, id) || !seen.insert(id).second; });
    return uniqueIds;
}

Reward_log_record dismantleLog(const Record& item, const Trade& trade) {
    Reward_log_record log;
    log.Set("type", "sink");
    log.Set("value", (trade.category == "artifact" ? "A" : "T") + item.Text("id", "-1"));
    log.Set("RAR", item.Text("grade_id", "-1"));
    log.Set("delta", "1");
    log.Set("source", trade.source);
    return log;
}

}  // namespace

engine::Task<> Dialog_takeItem_dismantle::Set_dismantle_tempItems(std::string selected_category,
                                                                  std::vector<int> uniqueIds) {
    // Holds the flag across the wait below, so a second call made while a trade is running returns
    // without doing anything.
    const OneAtATime run{isDismantling};
    if (!run) co_return;
    const BusyOverlay overlay;

    Trade trade;
    trade.source = selected_category + "_dismantle";
    trade.category = selected_category;
    trade.uniqueIds = ownedOnceEach(selected_category, uniqueIds);
    if (trade.uniqueIds.empty()) co_return;
    std::vector<Reward_log_record> logs;
    for (const int uniqueId : trade.uniqueIds) {
        // The stats are read before the trade runs, since level and grade decide the stones and
        // the log needs them after the item is gone.
        const Record& item = userData::Get_item_stats(selected_category, uniqueId);
        logs.push_back(dismantleLog(item, trade));
        const Reward_records stones =
            RandomSystem::Get_stone_byGrade(item.Int("level_id"), item.Int("grade_id", -1));
        trade.rewards.insert(trade.rewards.end(), stones.begin(), stones.end());
    }
    trade.rewards = Rewards::Trim_rewards(trade.rewards);
    trade.redraw =
        selected_category == "artifact" ? Lobby_basecamp_artifact::SetUI : Lobby_basecamp_unit::SetUI;

    const bool isMade = co_await Trade::Run(trade);
    if (isMade) nimbo_service::Track(logs);
}

}  // namespace orvanthal
