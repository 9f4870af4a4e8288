#pragma once

namespace orvanthal {

// Draws the cards of a battle.
class Battle_cardSelect {
public:
    static inline bool isShow = false;
};

}  // namespace orvanthal
