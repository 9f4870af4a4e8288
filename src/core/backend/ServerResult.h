#pragma once

namespace orvanthal {

// How a call to the hosted services ended. The numbers are stored and logged.
enum class ServerResult {
    Success = 0,
    SkippedDueToNewerServerData = 1,  // the server's copy is as new or newer; nothing was written
    SkipSending = 2,                  // the player closed a sign-in window, or plays on another device
    NoData = 3,                       // no such document
    AlreadyExists = 4,
    Fail = 5,   // refused, or nobody is signed in
    Error = 6,  // the call ended unexpectedly
    KeyNotFound = 7
};

constexpr const char* NameOf(ServerResult result) {
    constexpr const char* names[] = {"Success",       "SkippedDueToNewerServerData",
                                     "SkipSending",   "NoData",
                                     "AlreadyExists", "Fail",
                                     "Error",         "KeyNotFound"};
    return names[static_cast<int>(result)];
}

enum class SignInStatus {
    SignedInGuest = 0,
    SignedInGoogle = 1,
    SignedInApple = 2,
    Signed = 3,
    Unsigned = 4,
    Error = 5,
    Unknown = 6
};

enum class GameDataStatus { Loaded = 0, NotLoaded = 1, Error = 2 };
enum class ResourceDataStatus { Loaded = 0, NotLoaded = 1, Error = 2 };

// What registering this device for a player's account found.
enum class AccountDuplicateStatus {
    NotSignedIn = 0,
    FirstLogin = 1,
    DuplicateDetected = 2,
    Listening = 3,
    Error = 4
};

}  // namespace orvanthal
