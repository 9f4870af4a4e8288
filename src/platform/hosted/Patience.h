#pragma once

#include <optional>

#include "platform/device/Network.h"
#include "platform/time/Clock.h"

namespace engine {

// For how long a call to a hosted service is tried again: as long as a device may be between two networks.
class Patience {
public:
    // Asked after each failure. It begins with the first one: a line that was only silent gets another try.
    bool HasEnded() {
        const double now = Clock::RealNow();
        if (!end) end = now + Network::secondsBetweenNetworks;
        return now >= *end;
    }

private:
    std::optional<double> end;
};

}  // namespace engine
