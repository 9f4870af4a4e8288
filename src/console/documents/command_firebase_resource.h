#pragma once

#include <string>

#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The console has no way into another player's wallet: nothing is added, and nothing is read. Gifts go by
// post.
class command_firebase_resource {
public:
    // By two-letter code.
    static engine::Task<engine::OrderedMap<int>> LoadAll(std::string /*serverType*/, std::string /*uid*/) {
        co_return engine::OrderedMap<int>{};
    }

    // --- Nothing in the game calls these. ---
    static engine::Task<int> Increase(std::string /*serverType*/, std::string /*uid*/, std::string /*key*/,
                                      int /*amount*/) {
        co_return 0;
    }
};

}  // namespace orvanthal
