#pragma once

#include <functional>
#include <string>
#include <vector>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Trades sets of owned items of one grade for one item of the next grade each, and tells the event log.
struct ItemMerge {
    using Sets = std::vector<std::vector<int>>;  // unique ids

    engine::Task<> Run(Sets sets) const;

    std::string category;
    Reward_record (*draw)(int grade_id);
    std::function<void()> redraw = [] {};  // as for a Trade
    // For the event log: the cause, the letter in front of an id, and the keys that tell what a result was
    // made from and what an item became.
    std::string source;
    std::string letter;
    std::string fromKey;
    std::string intoKey;
};

}  // namespace orvanthal
