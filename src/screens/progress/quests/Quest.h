#pragma once

#include <string>
#include <vector>

#include "data/progress/json_quest.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/events/Dialog_seasonPass_quest.h"
#include "progress/quests/QuestHooks.h"

namespace orvanthal {

// The daily, weekly, repeated and special quests, and their window. The game tells its deeds here
// (Quest::Check_kill() and the others of QuestHooks); they reach the quests of the pass and the event, too.
class Quest : public QuestHooks<Quest, Dialog_seasonPass_quest, Dialog_routineEvent_quest> {
public:
    using Lists = json_quest;

    static bool Progress(int id, int target_value);  // whether the quest was open
    static void Set_progress(const std::vector<int>& ids, int target_value);
    static std::vector<int> FinishedIds(const std::string& type);  // whose rewards wait
    static void Check_new();                                       // the mark on the lobby's button

    // Both leave the save to their caller.
    static void Init_dailyQuest();
    static void Init_weeklyQuest();

    // --- The window (Quest_dialog.cpp) ---
    static void Show();
    static void Hide();
    static void Reset();  // forgets the rows, which are in the old language
    static bool isShow() { return tr && tr->IsActive(); }
    static void SetUI();  // nothing while it is closed or a battle runs
    static void RefreshUI_resource(const std::string& resource_key);

    static inline engine::Ref<engine::Node> tr;  // from its first opening on
    static inline bool isNew = false;

private:
    static void ResetQuests(const std::string& type);

    static void Prepare();
    static void Press_close();
    static void Press_receiveAll();
    static void SetUI_resources();
    static engine::Task<> SetUI_gems();
};

}  // namespace orvanthal
