#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The cell of one kind of box in the inventory.
class Lobby_inventory_boxes_item final : public engine::Component {
public:
    void Init(int id);  // of the resource table
    engine::Task<int> Get_amount() const;
    void SetUI(int amount);

private:
    const std::string& item_key() const;
    void Press() const;

    int item_id = -1;
};

}  // namespace orvanthal
