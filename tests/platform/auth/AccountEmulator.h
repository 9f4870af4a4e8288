#pragma once

#include <algorithm>
#include <cstdlib>
#include <string>

#include "platform/codec/Base64.h"
#include "platform/settings/Settings.h"

// Has the game keep its accounts at the emulator that tools/emulators runs. False when there is none.
inline bool useAccountEmulator() {
    const char* host = std::getenv("FIREBASE_AUTH_EMULATOR_HOST");
    if (!host) return false;
    const std::string address = "http://" + std::string(host);
    engine::Settings::Replace("firebase_project", "demo-orvanthal");
    engine::Settings::Replace("firebase_web_key", "any");
    engine::Settings::Replace("firebase_identity_address", address + "/identitytoolkit.googleapis.com");
    engine::Settings::Replace("firebase_token_address", address + "/securetoken.googleapis.com");
    return true;
}

// An ID token that nobody has signed: the emulator takes it.
inline std::string unsignedToken(const std::string& claims) {
    const auto part = [](const std::string& json) {
        std::string text = engine::Base64::Encode(json);
        std::ranges::replace(text, '+', '-');
        std::ranges::replace(text, '/', '_');
        return text.substr(0, text.find('='));
    };
    return part(R"({"alg":"none"})") + "." + part(claims) + ".";
}
