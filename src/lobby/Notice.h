#pragma once

namespace orvanthal {

// News from the studio.
class Notice {
public:
    static void Hide() {}
};

}  // namespace orvanthal
