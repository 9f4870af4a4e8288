#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Players' names. A new player is called by the first letters of the user id.
class firebase_store_nickname {
public:
    struct Answer {
        ServerResult result = ServerResult::Fail;
        std::string nickname;
        std::string message;
    };
    static engine::Task<Answer> CheckUserNicknameDocumentExists();
    static engine::Task<Answer> Get();
    // AlreadyExists: somebody has this name, perhaps the player.
    static engine::Task<Answer> CheckNicknameExists(std::string nickname);
    static engine::Task<ServerResult> Set(std::string nickname);
    static engine::Task<ServerResult> SetNew();

    static std::string DefaultName();
    static std::string collection_name();
};

}  // namespace orvanthal
