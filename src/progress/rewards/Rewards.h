#pragma once

namespace orvanthal {

// Gives rewards and shows them.
class Rewards {
public:
    static void Press_close() {}
};

}  // namespace orvanthal
