#pragma once

namespace orvanthal {

// The screen of boxes and materials. Its set-up has to call that of the materials tab: nobody else wires the
// buttons there.
class Lobby_inventory {
public:
    static void Hide() {}
    static bool isShow() { return false; }
    static void Check_new() {}  // the mark on its button in the bar
};

}  // namespace orvanthal
