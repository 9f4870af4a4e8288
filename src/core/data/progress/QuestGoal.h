#pragma once

#include <string>

namespace orvanthal {

class Cells;

// What the rows of the three quest tables have in common. A quest's state, which the player's data holds,
// counts up from 0 to progress_max and is -1 once the reward was taken.
struct QuestGoal {
    // The goal and the reward read as `whenEmpty` where their cells are empty.
    void Read(const Cells& cells, int whenEmpty);

    bool IsOpenAt(int state) const { return state >= 0 && state < progress_max; }
    bool IsFinishedAt(int state) const { return state > 0 && state >= progress_max; }  // its reward waits
    // Whether a deed with this value (the number of a stage; -1 for none) is one that the quest asks for.
    bool Counts(int value) const { return value < 0 || target_value < 0 || value == target_value; }

    std::string type;  // "daily", "weekly", "repeat", "special"
    int progress_max = 0;
    std::string progress_type;
    int target_value = -1;  // -1: any
    int reward_amount = 0;
    int name_id = 0;
};

}  // namespace orvanthal
