#pragma once

#include <vector>

#include "platform/tasks/Task.h"
#include "progress/quests/QuestLine.h"

namespace orvanthal {

// A quest of the quest window: what its row shows, and the claim of its reward.
class Quest_item {
public:
    static QuestLine Line(int id);
    static void Press_reward(int id);
    static engine::Task<> Process_reward(std::vector<int> finishedIds);  // in one grant

    static inline bool isProcess_reward = false;  // for all rows: they come and go while a claim runs
};

}  // namespace orvanthal
