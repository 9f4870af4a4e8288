#pragma once

namespace orvanthal {

// What there is to know and to do about a tower of the player.
class Dialog_unitDetail {
public:
    static void Show(int /*uniqueId*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
