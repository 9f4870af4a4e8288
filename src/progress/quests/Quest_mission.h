#pragma once

#include <string>

namespace orvanthal {

// The milestones of the daily and the weekly quests.
class Quest_mission {
public:
    static void Get_reward(const std::string& /*type*/, int /*n*/) {}  // once its advert was watched
};

}  // namespace orvanthal
