#pragma once

namespace orvanthal {

// What an item is.
class Dialog_infoItem {
public:
    static void Hide() {}
};

}  // namespace orvanthal
