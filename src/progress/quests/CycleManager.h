#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// What begins anew each day, week and month.
class CycleManager {
public:
    static engine::Task<> CheckAll() { co_return; }
};

}  // namespace orvanthal
