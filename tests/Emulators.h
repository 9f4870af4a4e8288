#pragma once

#include <algorithm>
#include <cstdlib>
#include <string>

#include "platform/codec/Base64.h"
#include "platform/settings/Settings.h"

// Lets the game talk to the hosted services where tools/emulators runs them. False where the embedded ones
// have to do.
inline bool useEmulators() {
    const char* identity = std::getenv("FIREBASE_AUTH_EMULATOR_HOST");
    if (!identity || !*identity) return false;
    const std::string address = "http://" + std::string(identity);
    engine::Settings::Replace("firebase_project", "demo-orvanthal");
    engine::Settings::Replace("firebase_web_key", "any");
    engine::Settings::Replace("firebase_identity_address", address + "/identitytoolkit.googleapis.com");
    engine::Settings::Replace("firebase_token_address", address + "/securetoken.googleapis.com");
    return true;
}

// An ID token that nobody has signed: emulators take it.
inline std::string unsignedToken(const std::string& claims) {
    const auto part = [](const std::string& json) {
        std::string text = engine::Base64::Encode(json);
        std::ranges::replace(text, '+', '-');
        std::ranges::replace(text, '/', '_');
        return text.substr(0, text.find('='));
    };
    return part(R"({"alg":"none"})") + "." + part(claims) + ".";
}
