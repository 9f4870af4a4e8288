#pragma once

namespace orvanthal {

// The details of a tower in the hand, during a battle.
class Dialog_unitDetail_ingame {
public:
    static void Hide() {}
};

}  // namespace orvanthal
