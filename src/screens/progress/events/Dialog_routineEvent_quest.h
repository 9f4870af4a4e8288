#pragma once

#include <vector>

#include "data/progress/json_routineEvent_quest.h"
#include "platform/tasks/Task.h"
#include "progress/quests/QuestHooks.h"

namespace orvanthal {

// The daily quests of the festival, which pay its currency, and their tab. Only those of the stored round
// count.
class Dialog_routineEvent_quest : public QuestHooks<Dialog_routineEvent_quest> {
public:
    using Lists = json_routineEvent_quest;

    static bool Progress(int id, int target_value);  // whether the quest was open
    static void Set_progress(const std::vector<int>& ids, int target_value);
    static std::vector<int> FinishedIds();  // whose rewards wait
    static void Check_new();                // the mark on the lobby's button
    static void Make_items_quest();
    static engine::Task<> Process_reward(std::vector<int> finishedIds);  // in one grant

    static inline bool isClaiming = false;

private:
    static void Press_reward(int id);
};

}  // namespace orvanthal
