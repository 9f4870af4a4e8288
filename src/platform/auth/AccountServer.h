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

    struct Dates {  // as "2026-01-31T23:59:00Z"
        std::string created;
        std::string signedIn;
    };
    static Task<std::optional<Dates>> DatesOf(std::string uid);
};

}  // namespace engine
