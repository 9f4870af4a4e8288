#pragma once

namespace orvanthal {

// The life towers that the player owns, and the one that goes into battle.
class Lobby_lifestone_tower {
public:
    static void SetUI() {}
};

}  // namespace orvanthal
