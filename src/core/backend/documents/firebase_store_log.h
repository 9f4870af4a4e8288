#pragma once

#include <string>

#include "app/tool/DateTime.h"
#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The history of a player's recent saves, kept for the support staff.
class firebase_store_log {
public:
    // Sends it when it has grown: as many of the newest saves as fit. Does not wait for the writing.
    static engine::Task<> Upload();
    static engine::Task<ServerResult> Set(std::string key, std::string value, DateTime localDateTime);
    static std::string collection_name();

private:
    static engine::Task<> Send(std::string packed, std::string state);
};

}  // namespace orvanthal
