/*
 * Creates an anonymous account, records it in userData and starts the completion of the sign-in.
 * Failures are logged and handled here, so the caller receives a result and the completion starts
 * only after a success.
 */
#include "account/signin/firebase_auth_guest.h"

#include <stdexcept>

#include "app/tool/tool.h"
#include "app/windows/Dialog_system.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "player/store/userData.h"

namespace orvanthal {

engine::Task<ServerResult> firebase_auth_guest::SignIn() {
    try {
        // Thrown so that a failed start takes the same path as a refused sign-in.
        if (!firebase::isInitialized) throw std::runtime_error("the hosted services did not start");
        const engine::AuthUser user = co_await engine::Auth::SignInAnonymously();
        tool::tshow("+++ GUEST : " + user.uid);
        userData::Set_account(user);
    } catch (const std::exception& error) {
        CloudCall::LogFailure("Fail : ");
        const ServerResult result = ServerResult_handler::Handle(ServerResult::Error);
        // Some of what is wrong with a hosted project shows only now. The message says how to mend it.
        const auto* refusal = dynamic_cast<const engine::AuthError*>(&error);
        if (refusal && refusal->reason == engine::AuthError::Reason::WrongProject) {
            Dialog_system::Show_error(refusal->what());
        }
        co_return result;
    }
    // Comes after the account is set, and is not awaited: Success means signed in, not completed.
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

}  // namespace orvanthal
