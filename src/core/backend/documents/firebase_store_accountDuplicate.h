#pragma once

#include "backend/ServerResult.h"
#include "platform/documents/Documents.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// An account is played on one device at a time: the last one that signed in. Guests have only the one.
class firebase_store_accountDuplicate {
public:
    // Makes this device the account's own, and ends the game here when another one takes over.
    static engine::Task<AccountDuplicateStatus> RegisterDuplicateLoginListener();
    // Where it can't be found out, the answer is no.
    static engine::Task<bool> IsCurrentSessionValid();

private:
    static bool IsGuarded();
    static void OnChanged(const engine::Document& session);

    static inline engine::DocumentListener listener;
};

}  // namespace orvanthal
