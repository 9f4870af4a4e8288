#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// Five days of presents after the first purchase: the node "event" of the shop's diamond list.
class Lobby_shop_eventPurchase {
public:
    static void Show() {}
    static engine::Task<> Set_start_event() { co_return; }
};

}  // namespace orvanthal
