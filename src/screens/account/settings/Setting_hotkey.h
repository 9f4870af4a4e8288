#pragma once

namespace orvanthal {

// The list of keyboard shortcuts in the settings window. Phones have no keyboard: it stays hidden.
class Setting_hotkey {
public:
    static void Pre();
    static void SetUI();

    // --- Nothing in the game calls these. ---
    static void OnInit() { SetUI(); }
};

}  // namespace orvanthal
