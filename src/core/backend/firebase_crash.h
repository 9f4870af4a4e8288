#pragma once

#include <exception>
#include <string>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// Reports of what went wrong without ending the game. Nothing in the game uses it.
class firebase_crash {
public:
    // Without an exception the message stands for it; `extra` stays with the reports that follow.
    static void ReportNonFatal(const std::string& message, std::exception_ptr exception = {},
                               const engine::OrderedMap<std::string>& extra = {});
};

}  // namespace orvanthal
