#pragma once

#include <functional>
#include <string>
#include <vector>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Owned items for a reward, as when merging or dismantling: both happen, or neither. The loss is saved
// together with the reward; should the answer to that never come, the next start takes the items.
struct Trade {
    // Whether it was made.
    static engine::Task<bool> Run(Trade trade);

    std::string source;
    std::string category;
    std::vector<int> uniqueIds;  // what the player gives
    Reward_records rewards;
    std::function<void()> redraw = [] {};  // when the items have gone, and again should they come back
};

}  // namespace orvanthal
