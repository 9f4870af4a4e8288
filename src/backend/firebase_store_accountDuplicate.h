#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// An account is played on one device at a time: the last one that signed in.
class firebase_store_accountDuplicate {
public:
    // Guests always pass. Where it can't be found out, the answer is no.
    static engine::Task<bool> IsCurrentSessionValid();
};

}  // namespace orvanthal
