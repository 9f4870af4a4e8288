#pragma once

namespace orvanthal {

// The towers tab of the base camp.
class Lobby_basecamp_unit {
public:
    static bool isShow() { return false; }
    static void SetUI() {}
};

}  // namespace orvanthal
