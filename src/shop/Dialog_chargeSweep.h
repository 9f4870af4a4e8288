#pragma once

namespace orvanthal {

// Refills the sweep tickets.
class Dialog_chargeSweep {
public:
    static void Show() {}
    static void Hide() {}
    static void SetUI_btns() {}
};

}  // namespace orvanthal
