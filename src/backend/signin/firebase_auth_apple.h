#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Signs in with an Apple account. The game can't do that yet: nothing is sent, and its button is pale.
class firebase_auth_apple final : public engine::Component {
public:
    static constexpr bool isAvailable = false;

    // What the account is wanted for: "sign", "link", "withdrawal" or "restore".
    engine::Task<ServerResult> SignIn(std::string /*mode*/) { co_return ServerResult::SkipSending; }
};

}  // namespace orvanthal
