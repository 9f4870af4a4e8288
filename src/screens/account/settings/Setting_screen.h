#pragma once

#include "platform/base/OrderedMap.h"
#include "platform/base/Vec2.h"

namespace orvanthal {

// Window, full screen and resolution, for computers. Phones have no use for them: their part of the settings
// is hidden, no button leads here, and only the way into a window is built.
class Setting_screen {
public:
    static const engine::OrderedMap<engine::Vec2>& res();  // sizes, by Setting_v::resType

    static void SetUI_btns();

    // --- Nothing in the game calls these. ---
    static void Hide_resolution();
    static void Toggle_vSync();  // is only noted
    static void Set_windowed();
    static void Set_full();
    static void SetScreen_window();
    static void SetScreen_full() {}
    static void SetUI_vSync() {}
    static void Show_resolution() {}
};

}  // namespace orvanthal
