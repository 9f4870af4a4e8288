#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The document by which the studio steers a released game: "live" or "test" in the collection "config".
class firebase_store_config {
public:
    // Takes over the values of `configs` that the document has. A value of the wrong kind ends in Error.
    // Throws the DocumentError when the document can't be read: the start can wait for a better line, and a
    // project that refuses is for whoever publishes the game to mend.
    static engine::Task<ServerResult> Get_configsAll(std::string type);

    struct Flag {
        ServerResult result = ServerResult::Fail;
        bool value = false;
    };
    // One switch of the document, for the checks that go on during the game.
    static engine::Task<Flag> Get_config(std::string type, std::string key);
};

}  // namespace orvanthal
