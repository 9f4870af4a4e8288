#pragma once

namespace orvanthal {

// The boxes tab of the inventory.
class Lobby_inventory_boxes {
public:
    static void RefreshUI_items() {}
};

}  // namespace orvanthal
