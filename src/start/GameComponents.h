#pragma once

namespace orvanthal {

// Makes the game's own components known to the template files.
class GameComponents {
public:
    static void Register();
};

}  // namespace orvanthal
