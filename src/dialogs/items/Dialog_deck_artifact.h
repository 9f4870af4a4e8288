#pragma once

namespace orvanthal {

// Chooses the deck slot of an artifact.
class Dialog_deck_artifact {
public:
    static void Hide() {}
};

}  // namespace orvanthal
