#pragma once

#include <string>
#include <vector>

#include "platform/documents/Value.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Lists the players of the live game who hold suspiciously much, without those who are banned already.
class command_list {
public:
    struct Abnormal {
        std::string uid;
        engine::Value value;
        bool isban = false;
    };

    // The list is also put on the clipboard. Throws when the server refuses.
    static engine::Task<std::string> Show(std::string resource_key, int limitMin, int listCount);
    // Those whose own game reported that resource, the largest amount first. `error` says why a list is not
    // whole.
    static engine::Task<std::vector<Abnormal>> GetAbnormal(std::string key, int listCount,
                                                           std::string& error);
};

}  // namespace orvanthal
