/*
 * Signs the player in with an anonymous account, hands it to userData and then starts
 * SetComplete_signIn, which runs on by itself while the caller already has its Success.
 */
#include "backend/signin/firebase_auth_guest.h"

#include <stdexcept>

#include "app/tool/tool.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "player/store/userData.h"

namespace orvanthal {

engine::Task<ServerResult> firebase_auth_guest::SignIn() {
    try {
        // Thrown so that services that never started end like a failed sign-in: logged, and passed
        // to the handler as Error.
        if (!firebase::isInitialized) throw std::runtime_error("the hosted services did not start");
        const engine::AuthUser user = co_await engine::Auth::SignInAnonymously();
        tool::tshow("+++ GUEST : " + user.uid);
        userData::Set_account(user);
    } catch (...) {
        CloudCall::LogFailure("Fail : ");
        co_return ServerResult_handler::Handle(ServerResult::Error);
    }
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

}  // namespace orvanthal
