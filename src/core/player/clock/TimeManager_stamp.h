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
    static bool IsCheckedToday(std::string_view key);
    static bool IsCheckedThisWeek(std::string_view key);

    // A stamp more than a day ahead: the clock was wrong when it set it, or is wrong now.
    static bool IsAhead(std::string_view key);
    // The same of the last daily reset. What takes something from the player waits until the clock has gone
    // on for a day …
    static bool HasClockGoneBack();
    // … and then it is right, as one that a server has told is at once.
    static bool IsClockRight();
    // All stamps that are still ahead begin now.
    static void BringBack();

    // The stamps of the resets.
    static constexpr const char* daily = "LASTTIME_CHECKED_DAILY";
    static constexpr const char* weekly = "LASTTIME_CHECKED_WEEKLY";
    static constexpr const char* monthly = "LASTTIME_CHECKED_MONTHLY";

    // Whether the resets of the day, the week and the month have run, and that they have. A clock that is set
    // back brings none of them again, but for the day's after more than a day: that one only gives.
    static engine::Task<bool> IsCheckedToday_daily();
    static engine::Task<bool> IsCheckedThisWeek_weekly();
    static engine::Task<bool> IsCheckedThisMonth_monthly();
    static engine::Task<> CheckToday_daily();
    static engine::Task<> CheckThisWeek_weekly();
    static engine::Task<> CheckThisMonth_monthly();
};

}  // namespace orvanthal
