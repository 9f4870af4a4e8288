#pragma once

namespace orvanthal {

// Chooses the stage.
class Lobby_map {
public:
    static void Hide() {}
};

}  // namespace orvanthal
