#pragma once

#include <string_view>

#include "items/generators/Reward_record.h"

namespace orvanthal {

// What a battle earns. It follows the kind of map and the battle's seconds, never the stage.
class Rewards_battle {
public:
    static constexpr int endlessStep = 300;  // seconds of an endless run from a gift to the next

    static Reward_records Get_stageClear(std::string_view stage_type);  // for the first time
    static Reward_records Get_stageClear_again(int record_new);
    static Reward_records Get_stageFail(int record_new);
    static int Get_prizeCount(std::string_view stage_type);  // boxes of a challenge map's own kind
    static int Get_endlessGoal();  // a longer endless run, in seconds, counts as a victory
    static Reward_records Get_moreBoxes(std::string_view stage_type);  // for the advert after it
    static int Get_moreBoxesCount(std::string_view stage_type);
    static Reward_records Get_sweep(std::string_view stage_type);  // for one
};

}  // namespace orvanthal
