#pragma once

namespace orvanthal {

// Asks for the player's name.
class Dialog_nickname {
public:
    static void Hide() {}
};

}  // namespace orvanthal
