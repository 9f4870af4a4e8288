#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/auth/Auth.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// What the Google and the Apple sign-ins do alike, once the player has proved an account there.
class SocialAccount {
public:
    static engine::AuthCredential Google(const std::string& idToken);
    static engine::AuthCredential Apple(const std::string& idToken, const std::string& rawNonce = "",
                                        const std::string& authorizationCode = "");

    // "sign" and "restore" sign in, "withdrawal" proves that the account is the one that is signed in.
    // Success has started what completes the mode; after a failure the player has not been told yet.
    static engine::Task<ServerResult> Use(engine::AuthCredential credential, std::string mode);
    // Gives the guest's game to the account. Throws engine::AuthError.
    static engine::Task<> Link(engine::AuthCredential credential);
};

}  // namespace orvanthal
