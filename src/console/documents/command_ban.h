#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Bans players from the live game, whatever this build is, and lets them in again. Nothing here throws.
class command_ban {
public:
    // Fail for an empty id, Error when the server refuses or can't be asked.
    static engine::Task<ServerResult> Set(std::string uid);
    static engine::Task<ServerResult> Delete(std::string uid);
    static engine::Task<bool> IsBan(std::string uid);  // false, too, when nobody can tell
};

}  // namespace orvanthal
