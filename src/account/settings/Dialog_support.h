#pragma once

namespace orvanthal {

// Writes to the studio.
class Dialog_support {
public:
    static void Hide() {}
};

}  // namespace orvanthal
