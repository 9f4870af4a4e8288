/*
 * Resumes the session that the device kept, or leaves a guest to firebase_auth_guest. SignIn_auto
 * stores the uid before it starts the detached completion, whose outcome doesn't reach the
 * returned result.
 */
#include "backend/firebase_auth.h"

#include "backend/firebase.h"
#include "backend/firebase_auth_guest.h"
#include "player/store/userData.h"

namespace orvanthal {

engine::Task<ServerResult> firebase_auth::SignIn_auto() {
    if (!firebase::isSigned()) co_return ServerResult::NoData;
    userData::Set_uid_firebase(firebase::uid());
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

engine::Task<ServerResult> firebase_auth::SignIn_guest() { return firebase_auth_guest::SignIn(); }

}  // namespace orvanthal
