#pragma once

namespace orvanthal {

// Adverts that the player watches for a reward.
class ads {
public:
    static void Pre() { isShowingAd = false; }

    static inline bool isShowingAd = false;
};

}  // namespace orvanthal
