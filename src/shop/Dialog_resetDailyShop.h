#pragma once

namespace orvanthal {

// Fills the daily shop anew.
class Dialog_resetDailyShop {
public:
    static void Hide() {}
};

}  // namespace orvanthal
