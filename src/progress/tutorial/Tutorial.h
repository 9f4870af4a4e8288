#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// Explains the game, a topic at a time.
class Tutorial {
public:
    static void Show(int /*topicId*/) {}  // unless the player has seen it
    static void Hide() {}
    static bool IsComplete(int topicId) { return userData::isTutorial_complete(topicId); }

    static inline bool isProgress = false;
};

}  // namespace orvanthal
