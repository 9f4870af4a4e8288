#pragma once

#include "app/state/SpeedHold.h"
#include "dialogs/items/TowerTable.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The window that describes a tower in battle, be it a card or one on the map. It stands in the scene for the
// whole run, and slows the battle while it shows.
class TowerSheet {
public:
    // Fills it for an owned tower, with the plain icon and without the button that turns it.
    static void SetUI(int uniqueId, int towerId, const TowerTable::Reader& stat);
    static void Open();
    static void Close();

    static engine::Node& tr();

private:
    static inline SpeedHold hold;
};

}  // namespace orvanthal
