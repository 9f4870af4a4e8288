#pragma once

namespace orvanthal {

// Chooses the deck slot of a tower.
class Dialog_deck_tower {
public:
    static void Hide() {}
};

}  // namespace orvanthal
