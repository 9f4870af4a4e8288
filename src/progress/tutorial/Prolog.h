#pragma once

namespace orvanthal {

// The story before the first battle.
class Prolog {
public:
    static void Show() {}
};

}  // namespace orvanthal
