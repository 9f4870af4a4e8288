#pragma once

#include <string>

#include "backend/documents/CloudCall.h"
#include "console/documents/TextField.h"

namespace orvanthal {

// The packed history of any player's earlier saves.
class command_firebase_log {
public:
    static engine::Task<TextField> Get(const std::string& serverType, const std::string& target_userId) {
        return TextField::Read(engine::Path(CloudCall::Collection("log", serverType), target_userId), "log");
    }
};

}  // namespace orvanthal
