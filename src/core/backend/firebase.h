#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The session with the hosted services: started once a run, before anything is read from them.
class firebase {
public:
    static engine::Task<> Init();

    static bool isSigned();
    static bool isGuest();
    static std::string uid();            // empty when nobody is signed in
    static inline std::string nickname;  // the player's name, as last read or written

    // --- Signing in (account/signin/firebase_signIn.cpp)
    static engine::Task<ServerResult> SignIn_auto();   // with the session that the device kept
    static engine::Task<ServerResult> SignIn_guest();  // with a new account
    static engine::Task<ServerResult> SignIn_google();
    static engine::Task<ServerResult> SignIn_apple();
    // The guest's game belongs to that account from then on.
    static engine::Task<ServerResult> Link_google();
    static engine::Task<ServerResult> Link_apple();
    static void SignOut();
    // Deletes the account, not its documents. False when the service refuses: the player stays signed in.
    static engine::Task<bool> Remove_user();

    // What follows every sign-in: the servers' rules, then all that the lobby needs. Whoever signs in starts
    // it and does not wait.
    static engine::Task<> SetComplete_signIn();

    static inline bool isInitialized = false;

private:
    static engine::Task<> InitializeFirebase();
    static bool is_first_launch();
};

}  // namespace orvanthal
