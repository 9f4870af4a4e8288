#pragma once

#include "player/clock/ResetTimer.h"
#include "player/clock/time.h"

namespace orvanthal {

// Shows how much is left of the day.
class timer_leftTime_daily : public ResetTimer {
protected:
    DateTime::duration Left(DateTime now) const override { return time::GetTimeUntilTomorrow(now); }
};

}  // namespace orvanthal
