#pragma once

namespace engine {

// The switch of the embedded advert network, for play scripts and tests.
class AdvertServer {
public:
    // As when the network has no advert that fits.
    static void SetHasAdverts(bool hasAdverts);
};

}  // namespace engine
