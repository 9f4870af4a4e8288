#pragma once

#include "app/config/config_time.h"

namespace orvanthal {

// A row of offers, one after the other.
class Dialog_chainPackage {
public:
    static void Hide() {}
    static void Check_isNewSeason() {}
    static void Check_new() {}  // the mark on the lobby's button
    static int GetLeftSecNextSeason() { return config_time::Get_chainPackage_leftSec(); }

    static inline bool isShow = false;
};

}  // namespace orvanthal
