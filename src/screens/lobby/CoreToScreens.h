#pragma once

namespace orvanthal {

// The ways from the core into the screens. The core doesn't know them, as they stand above it: it calls a
// hook of its own, and here the screens put themselves behind that.
class CoreToScreens {
public:
    static void Connect();  // when the game starts
};

}  // namespace orvanthal
