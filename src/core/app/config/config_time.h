#pragma once

#include "app/tool/DateTime.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Which round of the season pass, the chain package and the routine event runs today by the game's clock, and
// how many seconds are left until the next one.
class config_time {
public:
    static engine::Task<int> Get_seasonpass_roundOfToday();
    static engine::Task<int> Get_chainPackage_roundOfToday();
    static engine::Task<int> Get_routineEvent_roundOfToday();  // 1 to 4, one a quarter

    static DateTime Get_seasonpass_nextStart();
    static DateTime Get_routineEvent_nextStart();

    static int Get_seasonpass_leftSec();
    static int Get_chainPackage_leftSec();
    static int Get_routineEvent_leftSec();

    // --- Nothing in the game calls these. ---
    static constexpr int COOL_RANK_SEC = 10800;
};

}  // namespace orvanthal
