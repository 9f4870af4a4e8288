#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/accounts/AccountChooser.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Lets the player choose one of the device's Google accounts, and uses it.
class firebase_auth_google final : public engine::Component {
public:
    // What the account is wanted for: "sign", "link" or "withdrawal". After Fail and Error the player has
    // been told; SkipSending: the chooser was closed.
    engine::Task<ServerResult> SignIn(std::string mode);

    static engine::Task<ServerResult> FirebaseSignIn(const std::string& idToken);
    static engine::Task<ServerResult> Withdrawal(const std::string& idToken);

private:
    void Set_configuration();
    static engine::Task<ServerResult> OnAuthenticationFinished(engine::AccountChoice choice,
                                                               std::string mode);

    bool isConfigured = false;
};

}  // namespace orvanthal
