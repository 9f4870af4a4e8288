#pragma once

#include <string>

#include "data/progress/QuestGoal.h"
#include "data/reading/ProgressLists.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

using PassQuestRow = QuestGoal;

// The missions of the season pass.
class json_pass_quest : public ProgressLists<json_pass_quest> {
public:
    static void Load(const Sheet& sheet);

    static int progress_max(int id);
    static int reward_exp(int id);  // experience of the pass

    static inline Table<PassQuestRow> data{"pass_quest"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& type(int id);
    static const std::string& name(int id);
    static const std::string& progress_type(int id);
    static int target_value(int id);
};

}  // namespace orvanthal
