#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/progress/QuestGoal.h"
#include "data/reading/ProgressLists.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct RoutineEventQuestRow : QuestGoal {
    int season = 0;  // the event's round, 1 to 4
};

// The missions of the event that comes back every quarter.
class json_routineEvent_quest : public ProgressLists<json_routineEvent_quest> {
public:
    static void Load(const Sheet& sheet);

    static int progress_max(int id);
    static int reward_amount(int id);

    static inline Table<RoutineEventQuestRow> data{"routine_event_quest"};
    static inline std::map<int, std::vector<int>> data_ids_bySeason;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& type(int id);
    static const std::string& name(int id);
    static int label_name_id(int id);
    static const std::string& progress_type(int id);
    static int target_value(int id);
};

}  // namespace orvanthal
