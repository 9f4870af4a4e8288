#pragma once

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The ways to sign in, and the way to leave for good. A sign-in starts its completion and does not wait for
// it.
class firebase_auth {
public:
    static engine::Task<ServerResult> SignIn_auto();  // NoData: the device kept no session
    static engine::Task<ServerResult> SignIn_guest();
    static engine::Task<ServerResult> SignIn_google();
    static engine::Task<ServerResult> SignIn_apple();
    static engine::Task<ServerResult> Link_google();
    static engine::Task<ServerResult> Link_apple();

    // Deletes the account and all that the device knows of it. Who has more than a guest's account signs in
    // once more first.
    static engine::Task<> Withdrawal();
};

}  // namespace orvanthal
