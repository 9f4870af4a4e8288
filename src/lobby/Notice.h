#pragma once

namespace orvanthal {

// News from the studio.
class Notice {
public:
    static void Hide() {}
    static void Check_new() {}  // the mark on the lobby's button
};

}  // namespace orvanthal
