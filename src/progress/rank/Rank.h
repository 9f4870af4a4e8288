#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The leaderboard.
class Rank {
public:
    static void Show(const std::string& /*map_type*/) {}
    static void Hide() {}
    static engine::Task<> Post(std::string /*map_type*/, int /*score*/) { co_return; }
};

}  // namespace orvanthal
