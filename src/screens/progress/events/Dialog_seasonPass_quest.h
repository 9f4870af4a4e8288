#pragma once

#include <vector>

#include "data/progress/json_pass_quest.h"

namespace orvanthal {

// The daily quests of the season pass, which pay its experience, and their tab.
class Dialog_seasonPass_quest {
public:
    using Lists = json_pass_quest;

    static bool Progress(int id, int target_value);  // whether the quest was open
    static void Set_progress(const std::vector<int>& ids, int target_value);
    static std::vector<int> FinishedIds();  // whose rewards wait
    static void Press_reward(int id);
    static void SetUI_layout_quest();

    // --- Nothing in the game calls these. ---
    static bool isShow();
};

}  // namespace orvanthal
