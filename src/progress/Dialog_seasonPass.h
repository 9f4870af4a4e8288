#pragma once

namespace orvanthal {

// The season pass.
class Dialog_seasonPass {
public:
    static void Hide() {}
};

}  // namespace orvanthal
