#pragma once

#include <string>
#include <vector>

#include "data/progress/QuestGoal.h"

namespace engine {
class Node;
}

namespace orvanthal {

// What a row of a quest list shows (the template "quests/row"), for the quests of all three windows. Each
// says what its own pay.
struct QuestLine {
    // The quest's picture is "new/icon/<iconFolder>/<id>".
    QuestLine(int id, const QuestGoal& goal, int state, const std::string& iconFolder);

    // Makes the rows below `content`, copies of its "templateItem", show these lines: first those whose
    // reward waits, last those that are done with. Rows that stand are kept, and so is the scroll position.
    static void Draw(engine::Node& content, const std::vector<QuestLine>& lines, void (*pressReward)(int id));
    static void Clear(engine::Node& content);

    int id;
    bool isFinished;
    bool isClaimed;
    float share;  // of the bar
    std::string icon;
    std::string name;
    std::string progress;    // "3 / 5"
    std::string amount;      // of the reward
    std::string claimLabel;  // on the button: the amount, too
    std::string reward;      // in words
    std::string rewardIcon;
};

}  // namespace orvanthal
