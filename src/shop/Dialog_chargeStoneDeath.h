#pragma once

namespace orvanthal {

// Refills the death stones.
class Dialog_chargeStoneDeath {
public:
    static constexpr int cooltime_ad = 1800;  // seconds between two adverts

    static void Show() {}
    static void Hide() {}
    static void SetUI_btnAd() {}
};

}  // namespace orvanthal
