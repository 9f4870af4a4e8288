#pragma once

#include <vector>

#include "player/store/Record.h"

namespace orvanthal {

// The event log: what players gain and spend. This build sends none of it.
class nimbo_service {
public:
    static void Track(const std::vector<Record>& /*records*/) {}
};

}  // namespace orvanthal
