#pragma once

namespace orvanthal {

// Plays cleared stages again for tickets.
class Dialog_sweep {
public:
    static void Show() {}
    static void Hide() {}
};

}  // namespace orvanthal
