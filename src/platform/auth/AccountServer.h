#pragma once

#include <optional>
#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// What the embedded identity service tells the other services about its accounts; never the game.
class AccountServer {
public:
    // Whose token this is; empty when it is not valid (any more).
    static std::string UidOf(const std::string& idToken);

    struct Dates {  // as "Sat, 31 Jan 2026 23:59:00 GMT"
        std::string created;
        std::string signedIn;
    };
    static Task<std::optional<Dates>> DatesOf(std::string uid);
};

}  // namespace engine
