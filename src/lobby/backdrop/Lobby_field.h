#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The little battle that goes on behind the lobby.
class Lobby_field final : public engine::Component {
public:
    void Pause() {}
    void Resume() {}
};

}  // namespace orvanthal
