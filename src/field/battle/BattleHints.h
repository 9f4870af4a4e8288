#pragma once

#include <functional>
#include <string_view>

namespace orvanthal {

// What the battle knows of the tutorial's hints: when one may come, and what it looks at.
class BattleHints {
public:
    // Also asked outside a battle.
    static bool Allows(int topicId);
    // Lets the camera glide to the "tower", "livetower" or "tomb" that a hint is about, and calls back once
    // it is there. False, and nothing happens, when there is none.
    static bool Look_at(std::string_view focus, std::function<void()> arrived);
};

}  // namespace orvanthal
