#pragma once

#include <string_view>

#include "items/generators/Reward_record.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

// The boxes tab of the inventory: what is in each kind of box, and the opening of one or all.
class Lobby_inventory_boxes {
public:
    static constexpr struct {
        int parts, magicStones, towers, elements;
    } largeSupply{10, 5, 5, 10};

    static void Prepare();  // a cell for each box of the table
    static engine::Task<> RefreshUI_items();

    // A box without contents is never spent: it may be one that a newer version of the game can open.
    static bool HasContents(std::string_view box_key);
    static Reward_records Get_rewardsInBox(std::string_view box_key);  // rolled anew with every call
    static engine::Task<> Process_openBox(int selected_item_id);
    static engine::Task<> Process_openBox_all();

private:
    static engine::Node& tr();
    static engine::Node& trContent();
    static engine::Task<> Open(Resource::Amounts boxes);
};

}  // namespace orvanthal
