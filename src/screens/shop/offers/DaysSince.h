#pragma once

#include <chrono>
#include <string_view>

#include "app/state/states.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {

// How many midnights have passed since a stamp, which must exist.
inline int DaysSince(std::string_view stamp) {
    using std::chrono::days;
    const auto then = std::chrono::floor<days>(TimeManager_stamp::GetStamp(stamp));
    return static_cast<int>(std::chrono::floor<days>(states::time->getToday() - then).count());
}

}  // namespace orvanthal
