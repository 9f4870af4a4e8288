#pragma once

#include <optional>
#include <string>

#include "platform/auth/Auth.h"

namespace engine {

// Who answers Auth: the embedded accounts, or those of the hosted project. Each keeps the session on the
// device, and its tokens. Whatever fails is an AuthError.
class IdentityService {
public:
    virtual ~IdentityService() = default;

    // The user of the kept session, who counts without a line.
    virtual Task<std::optional<AuthUser>> Resume() = 0;
    // These end with the user signed in, now and after the next start.
    virtual Task<AuthUser> SignUp() = 0;  // a new guest
    virtual Task<AuthUser> SignIn(AuthCredential credential) = 0;
    virtual void SignOut() = 0;

    // For the user who is signed in:
    virtual Task<AuthUser> Link(AuthCredential credential) = 0;
    virtual Task<> Reauthenticate(AuthCredential credential) = 0;
    virtual Task<> Delete() = 0;
    virtual Task<std::string> IdToken(std::string refused) = 0;
};

}  // namespace engine
