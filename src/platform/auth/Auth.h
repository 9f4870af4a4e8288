#pragma once

#include <chrono>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/tasks/Task.h"

namespace engine {

struct AuthError : std::runtime_error {
    enum class Reason {
        Offline,
        AlreadyInUse,  // the outside account is another user's
        EmailInUse,    // it is new here, but another user signs in with its mail address
        NeedsRecentSignIn,
        NotSignedIn,
        SessionEnded,  // the service takes the device's session no more, and never will again
        Blocked,
        Refused,
        WrongProject,  // the settings name a hosted project that can't be used; the text says what to mend
        Failed
    };
    AuthError(Reason reason, const std::string& text) : std::runtime_error(text), reason(reason) {}
    Reason reason;
};

// A way by which a user can sign in.
struct AuthProvider {
    std::string id;  // "google.com", "apple.com"
    std::string email;
    std::string displayName;
};

struct AuthUser {
    std::string uid;  // 28 letters and digits
    bool isAnonymous = true;
    std::chrono::system_clock::time_point created;
    std::vector<AuthProvider> providers;  // in the order in which they were linked
};

// What a provider's own sign-in gave: proof of an account there.
struct AuthCredential {
    std::string provider;
    std::string idToken;
    std::string rawNonce;  // when the sign-in was asked for with its SHA-256
    std::string accessToken;
};

// The identity service: that of the hosted project, or the embedded one. The session survives restarts. ID
// tokens stay in memory, and all tokens out of logs.
class Auth {
public:
    // False when the device lacks what the service needs. Throws only for a WrongProject.
    static Task<bool> Begin();
    static const std::optional<AuthUser>& CurrentUser();

    static Task<AuthUser> SignInAnonymously();  // a guest who is signed in stays who they are
    static Task<AuthUser> SignIn(AuthCredential credential);
    static Task<AuthUser> Link(AuthCredential credential);
    static Task<> Reauthenticate(AuthCredential credential);
    static Task<> DeleteUser();
    static void SignOut();
    // Another one than that which a service has refused, if there was one.
    static Task<std::string> IdToken(std::string refused = "");
};

}  // namespace engine
