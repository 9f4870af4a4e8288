#pragma once

namespace orvanthal {

// The player's name and level in the lobby.
class Lobby_account {
public:
    static void SetUI() {}
};

}  // namespace orvanthal
