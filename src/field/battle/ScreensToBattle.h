#pragma once

namespace orvanthal {

// The ways from the screens into the battle. A screen doesn't know the battle, which stands above it: it
// calls a hook of its own, and here the battle puts itself behind that.
class ScreensToBattle {
public:
    static void Connect();  // when the game starts
};

}  // namespace orvanthal
