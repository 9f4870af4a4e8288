#pragma once

namespace orvanthal {

// What may be in a box.
class Dialog_infoBox {
public:
    static void Hide() {}
};

}  // namespace orvanthal
