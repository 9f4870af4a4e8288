#pragma once

namespace orvanthal {

// Refills the death stones.
class Dialog_chargeStoneDeath {
public:
    static void Hide() {}
    static void SetUI_btnAd() {}
};

}  // namespace orvanthal
