#pragma once

#include "player/clock/UI_leftTime.h"

namespace orvanthal {

// On the advert button for sweep tickets: shows on the child "t" when the next advert can be watched.
class timer_leftTime_chargeSweep : public UI_leftTime {
public:
    void start() override;
};

}  // namespace orvanthal
