#pragma once

namespace orvanthal {

// What a stage gives.
class Dialog_infoMap {
public:
    static void Hide() {}
};

}  // namespace orvanthal
