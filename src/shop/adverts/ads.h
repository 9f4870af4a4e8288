#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// Adverts that the player watches for a reward.
class ads {
public:
    static void Pre() { isShowingAd = false; }
    static void Show_rewarded(std::string_view /*type*/) {}

    static inline bool isShowingAd = false;

    // All that were ever watched on this device.
    static int ad_play() { return userData::totalWatchADCount(); }
    static void Set_ad_play(int count) { userData::Set_totalWatchADCount(count); }
};

}  // namespace orvanthal
