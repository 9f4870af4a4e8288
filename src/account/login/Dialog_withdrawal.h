#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// Deletes the account.
class Dialog_withdrawal {
public:
    static void Hide() {}
    static engine::Task<> Set_nickname_legacy() { co_return; }  // right before the account goes
};

}  // namespace orvanthal
