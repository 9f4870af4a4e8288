#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/tasks/Task.h"
#include "progress/rewards/Reward_record.h"

namespace orvanthal {

// Owned items for a reward, as when merging or dismantling: both happen, or neither. A reward of items is
// written in one save with the loss. Amounts go to the server's wallet, so there the loss is saved first: a
// kill in between must not leave the player both, and after a lost answer the next start takes the items.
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
