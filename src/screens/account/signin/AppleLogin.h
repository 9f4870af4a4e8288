#pragma once

#include <string>

#include "platform/auth/Auth.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Signs in with the device's own Apple service, where it has one. No build uses it yet: the web page of
// firebase_auth_apple serves all devices.
class AppleLogin final : public engine::Component {
public:
    void SignIn(std::string mode);  // "sign", "link", "restore" or "withdrawal"

    static std::string GenerateRandomString(int length);
    static std::string GenerateSHA256NonceFromRawNonce(const std::string& rawNonce);

private:
    engine::Task<> Request(std::string mode);
    static engine::Task<> Set_result(engine::AuthCredential credential, std::string mode);
};

}  // namespace orvanthal
