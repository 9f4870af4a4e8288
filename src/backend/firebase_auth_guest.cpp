/*
 * Signs a guest in anonymously, then stores the uid and starts the completion. When the sign-in
 * throws, the error is logged and returned through the handler, and the stored uid stays as it
 * was.
 */
#include "backend/firebase_auth_guest.h"

#include "app/tool.h"
#include "backend/ServerResult_handler.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "player/store/userData.h"

namespace orvanthal {

engine::Task<ServerResult> firebase_auth_guest::SignIn() {
    try {
        const engine::AuthUser user = co_await engine::Auth::SignInAnonymously();
        tool::tshow("+++ GUEST : " + user.uid);
    } catch (...) {
        engine::Log::Error("||||||||||||||||||Fail : " + engine::Errors::Text(std::current_exception()));
        co_return ServerResult_handler::Handle(ServerResult::Error);
    }
    // Read from firebase, as user ends with the try block; firebase::uid() is empty unless
    // firebase::Init has succeeded.
    userData::Set_uid_firebase(firebase::uid());
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

}  // namespace orvanthal
