#pragma once

namespace orvanthal {

// What the player's levels bring.
class Dialog_infoLevel {
public:
    static void Hide() {}
};

}  // namespace orvanthal
