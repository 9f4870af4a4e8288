#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// The materials tab of the inventory. Its template has a chip for each resource, named after the key.
class Lobby_inventory_materials {
public:
    static void Prepare();
    static engine::Task<> SetUI();
    // Turns bone, wood and metal into stones, as far as they go; the remainders stay.
    static engine::Task<> MergeAll();

private:
    static engine::Task<> SetUI_items();
};

}  // namespace orvanthal
