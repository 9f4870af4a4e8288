#pragma once

#include <algorithm>
#include <chrono>
#include <string_view>

#include "app/state/states.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {

// How many midnights have passed since a stamp, which must exist. None while the clock is behind it.
inline int DaysSince(std::string_view stamp) {
    using std::chrono::days;
    if (TimeManager_stamp::IsAhead(stamp)) return 0;  // a stamp that is read is also repaired
    const auto then = std::chrono::floor<days>(TimeManager_stamp::GetStamp(stamp));
    return std::max(0, static_cast<int>(std::chrono::floor<days>(states::time->getToday() - then).count()));
}

}  // namespace orvanthal
