#pragma once

#include <string>
#include <vector>

#include "backend/ServerResult.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"
#include "player/store/Record.h"

namespace orvanthal {

// The studio's mail to a player: one document, with a field for each mail that holds it as JSON. A failure
// here doesn't end the run: the post box decides what it means.
class firebase_store_post {
public:
    struct Mail {
        ServerResult result = ServerResult::Fail;
        engine::OrderedMap<std::string> texts = {};  // by the key of the mail
    };

    static engine::Task<Mail> Get();
    // Success, or NoData and KeyNotFound when it isn't there any more.
    static engine::Task<ServerResult> Find(std::string key);
    // Removes a mail. The same answers.
    static engine::Task<ServerResult> Consume(std::string key);
    // For the studio's tools. `postType`: "reward", an apology with a gift; `serverType`: "live" or "test".
    // The key is the second of sending, or the next that no other mail has.
    static engine::Task<ServerResult> AddPost(std::string postType, std::vector<Record> rewards,
                                              std::string serverType, std::string target_uid);
};

}  // namespace orvanthal
