#pragma once

namespace orvanthal {

// Plays cleared stages again for tickets.
class Dialog_sweep {
public:
    static void Hide() {}
};

}  // namespace orvanthal
