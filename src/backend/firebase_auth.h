#pragma once

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The ways to sign in. Each starts the sign-in completion and does not wait for it.
class firebase_auth {
public:
    static engine::Task<ServerResult> SignIn_auto();  // NoData: the device kept no session
    static engine::Task<ServerResult> SignIn_guest();
};

}  // namespace orvanthal
