#pragma once

#include <chrono>

namespace orvanthal {

// A date and time of the game's calendar. Everything is kept in UTC; a date alone is its midnight:
// DateTime day = std::chrono::sys_days{std::chrono::year{2025} / 9 / 9};
using DateTime = std::chrono::system_clock::time_point;

}  // namespace orvanthal
