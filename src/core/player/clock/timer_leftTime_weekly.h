#pragma once

#include "player/clock/ResetTimer.h"
#include "player/clock/time.h"

namespace orvanthal {

// Shows how much is left of the week.
class timer_leftTime_weekly : public ResetTimer {
protected:
    DateTime::duration Left(DateTime now) const override { return time::GetTimeUntilNextMonday(now); }
};

}  // namespace orvanthal
