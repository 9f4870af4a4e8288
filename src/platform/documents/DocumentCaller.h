#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// Who asks the document service.
struct DocumentCaller {
    std::string uid;        // empty: nobody is signed in
    bool isStudio = false;  // the studio's own tools may do anything
    std::string idToken{};  // proves to a hosted service who it is

    // The player who is signed in now. With another token, when the service has refused the one before.
    static Task<DocumentCaller> Player(std::string refusedToken = "");
};

}  // namespace engine
