#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// How the choice of an account ended.
struct AccountChoice {
    enum class Outcome { Failed, Cancelled, Chosen };
    Outcome outcome = Outcome::Failed;
    std::string idToken;            // proof of the chosen account, for Auth; keep it out of files and logs
    std::string authorizationCode;  // AppleSignIn only: the credential's access token
};

// Lets the player choose one of the Google accounts of the device.
class AccountChooser {
public:
    struct Configuration {
        std::string webClientId;  // who asks: the app, as the provider knows it
        bool wantsEmail = true;
        bool wantsIdToken = true;
        bool usesGameAccount = false;
    };
    // Whether the providers' pages, Apple's too, can open here.
    static bool IsSupported();
    // Holds for all choices that follow.
    static void Configure(Configuration configuration);
    static Task<AccountChoice> Choose();
};

}  // namespace engine
