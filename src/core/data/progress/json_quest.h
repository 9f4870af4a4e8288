#pragma once

#include <string>
#include <vector>

#include "data/progress/QuestGoal.h"
#include "data/reading/ProgressLists.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct QuestRow : QuestGoal {
    std::string reward;  // "resource_12"
};

// The daily, weekly and repeated quests.
class json_quest : public ProgressLists<json_quest> {
public:
    static void Load(const Sheet& sheet);

    static std::vector<int> ids();
    static const std::string& type(int id);
    static bool isRepeat(int id);
    static int progress_max(int id);
    static int target_value(int id);
    static std::string reward_type(int id);
    static int reward_id(int id);  // -1 when the reward names none
    static int reward_amount(int id);

    static inline Table<QuestRow> data{"quest"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& name(int id);
    static const std::string& progress_type(int id);
};

}  // namespace orvanthal
