#pragma once

namespace orvanthal {

// The story before the first battle.
class Prolog {
public:
    static void Show() {}
    static bool isShow() { return false; }
};

}  // namespace orvanthal
