/*
 * Builds credentials for Google and Apple and spends them on signing in, proving an account again
 * or linking. Use turns failures into a ServerResult and starts the follow-up of its mode, whereas
 * Link lets errors through to its caller.
 */
#include "account/signin/SocialAccount.h"

#include "account/login/Dialog_withdrawal.h"
#include "account/signin/firebase_link.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Entrance = engine::Task<engine::AuthUser> (*)(engine::AuthCredential);

// Shared by signing in and linking, which differ only in the entrance. If that throws, userData
// keeps its former account; otherwise the account is set first and then saved.
engine::Task<> enter(Entrance entrance, engine::AuthCredential credential) {
    const engine::AuthUser user = co_await entrance(credential);
    userData::Set_account(user);
    co_await userData::Save_info_account();
}

}  // namespace

engine::AuthCredential SocialAccount::Google(const std::string& idToken) {
    // The last two fields are the nonce and the authorization code, which only the Apple
    // credential fills.
    return {"google.com", idToken, "", ""};
}

engine::AuthCredential SocialAccount::Apple(const std::string& idToken, const std::string& rawNonce,
                                            const std::string& authorizationCode) {
    return {"apple.com", idToken, rawNonce, authorizationCode};
}

engine::Task<ServerResult> SocialAccount::Use(engine::AuthCredential credential, std::string mode) {
    const bool isLeaving = mode == "withdrawal";
    // Turns an unknown mode away before anything is sent. "link" counts as unknown here, because
    // it goes through Link.
    if (!isLeaving && mode != "sign" && mode != "restore") co_return ServerResult::Fail;
    try {
        // Signing in before a deletion would delete whichever account the player happened to pick.
        auto proof =
            isLeaving ? engine::Auth::Reauthenticate(credential) : enter(engine::Auth::SignIn, credential);
        co_await proof;
    } catch (...) {
        CloudCall::LogFailure(isLeaving ? "RELOGIN FAIL : " : "SIGN IN FAIL : ");
        co_return ServerResult::Error;
    }
    // Reached only after the proof succeeded. The follow-up is started and not awaited, so Success
    // does not mean that it has finished.
    if (isLeaving) Dialog_withdrawal::Complete().Detach();
    if (mode == "sign") firebase::SetComplete_signIn().Detach();
    if (mode == "restore") firebase_link::Complete_restore().Detach();
    co_return ServerResult::Success;
}

engine::Task<> SocialAccount::Link(engine::AuthCredential credential) {
    return enter(engine::Auth::Link, std::move(credential));
}

}  // namespace orvanthal
