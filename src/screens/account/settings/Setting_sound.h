#pragma once

namespace orvanthal {

// Turns music and sound effects on and off.
class Setting_sound {
public:
    static void Toggle_bgm();
    static void Toggle_sfx();
};

}  // namespace orvanthal
