#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Signs in with a Google account. The game can't do that yet: nothing is sent, and its button is pale.
class firebase_auth_google final : public engine::Component {
public:
    static constexpr bool isAvailable = false;

    // What the account is wanted for: "sign", "link" or "withdrawal".
    engine::Task<ServerResult> SignIn(std::string /*mode*/) { co_return ServerResult::SkipSending; }
};

}  // namespace orvanthal
