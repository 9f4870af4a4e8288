#pragma once

#include <string>

#include "platform/scene/Node.h"

namespace orvanthal {

// Makes an object from the template "<type>/<name>" and puts it into the layer of its type.
class Pool {
public:
    // "zombie", "base", "boss", "soldier", "fx", "ui" or "bullet"; nullptr for another type or a bullet that
    // doesn't exist.
    static engine::Node* getObj(const std::string& item_type, const std::string& item_name);

    // --- Nothing in the game calls these. ---
    static void Reset();  // empties the layer "pools"
    static void End();    // and the layers of effects as well
};

}  // namespace orvanthal
