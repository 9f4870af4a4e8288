#pragma once

namespace orvanthal {

// Gives rewards and shows them.
class Rewards {
public:
    static void Press_close() {}

    static inline bool isShow = false;
};

}  // namespace orvanthal
