#pragma once

namespace orvanthal {

// A stamp for each advert watched.
class Dialog_adStamp {
public:
    static void Hide() {}
    static void Init_daily() {}
    static void Increase_watchedAd_today() {}
};

}  // namespace orvanthal
