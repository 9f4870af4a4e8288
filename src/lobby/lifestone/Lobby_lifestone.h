#pragma once

namespace orvanthal {

// The screen of the life tower.
class Lobby_lifestone {
public:
    static void Hide() {}
};

}  // namespace orvanthal
