#pragma once

#include "app/windows/Waiting.h"

namespace orvanthal {

// Shows the busy overlay, and takes it down again however the step ends.
class BusyOverlay {
public:
    enum Look { Seen, Unseen };

    explicit BusyOverlay(Look look = Seen) { look == Seen ? Waiting::Show() : Waiting::Show_trans(); }
    ~BusyOverlay() { Waiting::Hide(); }
    BusyOverlay(const BusyOverlay&) = delete;
};

}  // namespace orvanthal
