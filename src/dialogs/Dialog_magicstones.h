#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// The slots of the life stone.
class Dialog_magicstones {
public:
    static engine::Task<> Hide() { co_return; }
};

}  // namespace orvanthal
