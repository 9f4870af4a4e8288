#pragma once

namespace orvanthal {

// The artifacts tab of the base camp.
class Lobby_basecamp_artifact {
public:
    static bool isShow() { return false; }
    static void SetUI() {}
};

}  // namespace orvanthal
