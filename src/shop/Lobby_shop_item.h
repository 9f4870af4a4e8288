#pragma once

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// One cell of the shop.
class Lobby_shop_item : public engine::Component {
public:
    engine::Task<> SetUI() { co_return; }
};

}  // namespace orvanthal
