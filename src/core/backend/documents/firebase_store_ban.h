#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/documents/Value.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Players who may not play for a while. The game only reads it.
class firebase_store_ban {
public:
    struct Answer {
        ServerResult result = ServerResult::Fail;
        bool isBanned = false;
        bool hasEnd = false;
    };
    static engine::Task<Answer> Check(std::string uid);
    static std::string collection_name();
    static bool IsInForce(const engine::Fields& ban);
};

}  // namespace orvanthal
