#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Gives a guest's game to a Google or an Apple account; the user id and all documents stay. An account that
// has a game already is offered for restoring instead: the guest is deleted, and that game takes its place.
// Nothing is saved or uploaded while either goes on.
class firebase_link {
public:
    // `platform` is "google" or "apple". AlreadyExists: the restore is on offer. After Fail and Error the
    // player has been told.
    static engine::Task<ServerResult> LinkWithSocial(std::string idToken, std::string platform,
                                                     std::string rawNonce, std::string autorizationCode);
    static engine::Task<> Complete_restore();  // once the other account is signed in

private:
    static engine::Task<> Complete_link();
    static void Show_dialog_restore();
    static engine::Task<> Restore_data();
    static engine::Task<ServerResult> SignIn_again();
    static void Return_toSignIn(ServerResult result);

    // Of the last attempt to link; in memory only.
    static inline std::string target_platform;
    static inline std::string selected_idToken;
};

}  // namespace orvanthal
