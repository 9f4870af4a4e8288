#pragma once

namespace orvanthal {

// Explains the game, a topic at a time.
class Tutorial {
public:
    static void Show(int /*topicId*/) {}  // unless the player has seen it
};

}  // namespace orvanthal
