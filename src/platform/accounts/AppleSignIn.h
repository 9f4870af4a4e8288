#pragma once

#include <string>

#include "platform/accounts/AccountChooser.h"
#include "platform/tasks/Task.h"

namespace engine {

// The device's own way to sign in with an Apple account, beside the web page (see WebView).
class AppleSignIn {
public:
    static bool IsSupported();
    // The token counts only together with the text whose SHA-256 `hashedNonce` is.
    static Task<AccountChoice> Choose(std::string hashedNonce);
};

}  // namespace engine
