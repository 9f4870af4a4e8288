#pragma once

#include "app/config/config_time.h"

namespace orvanthal {

// The season pass.
class Dialog_seasonPass {
public:
    static void Hide() {}
    static void Check_new() {}  // the mark on the lobby's button
    static int GetLeftSecNextSeason() { return config_time::Get_seasonpass_leftSec(); }

    static inline bool isShow = false;
};

}  // namespace orvanthal
