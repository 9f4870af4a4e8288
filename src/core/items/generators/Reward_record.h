#pragma once

#include <vector>

#include "player/store/Record.h"

namespace orvanthal {

// One thing that the player is to get, told apart by "item_type":
// - "resource": "amount" of the row "item_id" of the resource table;
// - "unit", "lifetower", "artifact", "part", "magicstone": the new item, whole, as "stats". What it was made
//   from may stand beside it for the event log: "FPT" (parts), "FMT" (magic stones), "FAT" (an artifact),
//   "FTM" (a tower), "FRA" (their grade).
using Reward_record = Record;
using Reward_records = std::vector<Reward_record>;

// What the event log learns of an item that was gained or used up.
using Reward_log_record = Record;

inline bool IsResourceReward(const Reward_record& reward) { return reward.Text("item_type") == "resource"; }

inline Reward_record ResourceReward(int resourceId, int amount) {
    Reward_record reward;
    reward.Set("item_type", "resource");
    reward.Set("item_id", resourceId);
    reward.Set("amount", amount);
    return reward;
}

inline Reward_record ItemReward(Record item) {
    Reward_record reward;
    reward.Set("item_type", item.Text("type"));
    reward.Set("stats", std::move(item));
    return reward;
}

}  // namespace orvanthal
