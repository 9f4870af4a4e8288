#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The three milestones above the daily and the weekly quests: whoever has finished enough of them may watch
// an advert for a gift.
class Quest_mission {
public:
    static void Prepare();
    static void SetUI();
    // Called for the advert, once the milestone was noted as paid. type: "daily", "weekly".
    static void Get_reward(const std::string& type, int n);

private:
    static void Press_missionAd(int n);
    static void Show_reward(int n, const std::string& type);
    static engine::Task<> Process_reward(bool isDaily, int n);
    static bool MarkPaid(bool isDaily, int n);  // false when it was

    static inline std::string asked;  // the milestone whose advert was asked for
};

}  // namespace orvanthal
