#pragma once

namespace orvanthal {

// Mail with presents.
class Postbox {
public:
    static void Hide() {}
    static void Check_new() {}  // the mark on the lobby's button
};

}  // namespace orvanthal
