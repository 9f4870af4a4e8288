#pragma once

#include <string>

#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Finds the richest players of the live game.
class command_firebase_conversion {
public:
    // Amounts by user id, the largest first. Whoever has a ban document, even an old one, is left out, so
    // there may be fewer than asked for. Throws when the server refuses.
    static engine::Task<engine::OrderedMap<int>> GetUsersByResourceKey(std::string resourceKey, int threshold,
                                                                       int limitCount);
};

}  // namespace orvanthal
