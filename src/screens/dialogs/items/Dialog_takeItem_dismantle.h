#pragma once

#include <string>
#include <vector>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Turns owned towers ("unit") or artifacts ("artifact") into upgrade stones. It has no window of its own.
class Dialog_takeItem_dismantle {
public:
    // All of the items go and their stones come, or nothing changes. Ids that aren't owned are passed over.
    // It redraws the base camp, and leaves the busy overlay hidden.
    static engine::Task<> Set_dismantle_tempItems(std::string selected_category, std::vector<int> uniqueIds);

private:
    static inline bool isDismantling = false;
};

}  // namespace orvanthal
