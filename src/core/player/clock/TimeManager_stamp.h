#pragma once

#include <string>
#include <string_view>

#include "app/tool/DateTime.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Named moments that are stored with the player: when something was last done. They drive cool-downs and the
// daily, weekly and monthly resets. Reading a stamp that is missing or impossible makes one that lies 100
// hours back.
class TimeManager_stamp {
public:
    static void Check(std::string_view key, int offsetSeconds = 0);  // sets the stamp to now
    static void Finish(std::string_view key);                        // removes it
    static bool isKey(std::string_view key);
    static DateTime GetStamp(std::string_view key);
    static int leftSec(std::string_view key, int coolSeconds);  // 0 or less: over
    static bool isFinish(std::string_view key, int coolSeconds);
    static std::string strLeftTime(std::string_view key, int coolSeconds);
    static bool IsCheckedThisWeek(std::string_view key);

    // Whether the resets of the day, the week and the month have run, and that they have. A clock that is set
    // back brings none of them again.
    static engine::Task<bool> IsCheckedToday_daily();
    static engine::Task<bool> IsCheckedThisWeek_weekly();
    static engine::Task<bool> IsCheckedThisMonth_monthly();
    static engine::Task<> CheckToday_daily();
    static engine::Task<> CheckThisWeek_weekly();
    static engine::Task<> CheckThisMonth_monthly();

    // --- Nothing in the game calls these. ---
    static bool IsCheckedToday(std::string_view key);
};

}  // namespace orvanthal
