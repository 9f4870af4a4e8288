#pragma once

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Signs a new player in without asking for anything.
class firebase_auth_guest {
public:
    static engine::Task<ServerResult> SignIn();
};

}  // namespace orvanthal
