#pragma once

namespace orvanthal {

// Shakes the view when something heavy lands, unless the player switched that off.
class ShakeCamera {
public:
    static void Shake();
};

}  // namespace orvanthal
