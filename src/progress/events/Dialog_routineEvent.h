#pragma once

#include "app/config/config_time.h"

namespace orvanthal {

// The event of the season.
class Dialog_routineEvent {
public:
    static void Hide() {}
    static int GetLeftSecNextSeason() { return config_time::Get_routineEvent_leftSec(); }

    static inline bool isShow = false;
};

}  // namespace orvanthal
