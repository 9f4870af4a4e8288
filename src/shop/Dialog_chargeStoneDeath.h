#pragma once

namespace orvanthal {

// Refills the death stones.
class Dialog_chargeStoneDeath {
public:
    static void Hide() {}
};

}  // namespace orvanthal
