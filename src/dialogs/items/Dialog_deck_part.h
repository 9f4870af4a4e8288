#pragma once

namespace orvanthal {

// Chooses the deck slot of a part.
class Dialog_deck_part {
public:
    static void Hide() {}
};

}  // namespace orvanthal
