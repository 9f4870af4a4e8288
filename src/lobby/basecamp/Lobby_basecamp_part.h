#pragma once

namespace orvanthal {

// The parts tab of the base camp.
class Lobby_basecamp_part {
public:
    static bool isShow() { return false; }
    static void SetUI() {}
};

}  // namespace orvanthal
