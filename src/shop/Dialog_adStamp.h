#pragma once

namespace orvanthal {

// A stamp for each advert watched.
class Dialog_adStamp {
public:
    static void Hide() {}
};

}  // namespace orvanthal
