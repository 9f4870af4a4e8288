#pragma once

#include <chrono>

namespace orvanthal {

// A date and time of the game's calendar. Everything is kept in UTC; a date alone is its midnight:
// DateTime day = std::chrono::sys_days{std::chrono::year{2025} / 9 / 9};
// The system clock's own type ends in 1677 and 2262; stored dates go from the year 1 to 9999.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

// Stands for "never" where a date is stored, and for the time of a clock that was not set yet.
inline constexpr DateTime earliestDateTime = std::chrono::sys_days{std::chrono::year{1} / 1 / 1};

}  // namespace orvanthal
