#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// Mail with presents.
class Postbox {
public:
    static void Hide() {}
    static engine::Task<> Get_reward() { co_return; }
    static void Check_new() {}  // the mark on the lobby's button
};

}  // namespace orvanthal
