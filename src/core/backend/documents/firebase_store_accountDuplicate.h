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
    // False only when another device was read there. Where nothing can be read, the listener goes on trying.
    static engine::Task<bool> IsCurrentSessionValid();
    // The same as a part of a write, which would undo what the other device has written.
    static engine::Task<bool> IsCurrentSessionValid(engine::DocumentTransaction& transaction);
    // Ends the game here: it goes on elsewhere.
    static void GiveWay();

private:
    static bool IsGuarded();
    static void OnChanged(const engine::Document& session);

    static inline engine::DocumentListener listener;
};

}  // namespace orvanthal
