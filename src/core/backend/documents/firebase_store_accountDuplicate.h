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
    // A change of what both devices share: made only while the account is this one's, whenever it arrives.
    // False when another device has taken over; the game has then given way.
    static engine::Task<bool> Transact(engine::Documents::Body body);
    // Ends the game here: it goes on elsewhere.
    static void GiveWay();

private:
    static bool IsGuarded();
    static void OnChanged(const engine::Document& session);

    static inline engine::DocumentListener listener;
};

}  // namespace orvanthal
