/*
 * Sends each way of signing in, linking or leaving to the provider that carries it out. The Google
 * and Apple providers are components on the system node, told by a mode string what the account is
 * for, while the automatic sign-in only takes up a session that exists already.
 */
#include "account/signin/firebase_auth.h"

#include "account/login/Dialog_withdrawal.h"
#include "account/signin/firebase_auth_apple.h"
#include "account/signin/firebase_auth_google.h"
#include "account/signin/firebase_auth_guest.h"
#include "app/tool/v.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

template <class Provider>
engine::Task<ServerResult> signInWith(const char* mode) {
    // GetOrAdd reuses a provider that is still on the node and adds one otherwise, for instance
    // after the Apple one has destroyed itself.
    return v::trSystem().GetOrAdd<Provider>().SignIn(mode);
}

}  // namespace

engine::Task<ServerResult> firebase_auth::SignIn_auto() {
    // This check also guards the dereference below, which needs a current user.
    if (!firebase::isSigned()) co_return ServerResult::NoData;
    userData::Set_account(*engine::Auth::CurrentUser());  // the device's own record may be lost
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

engine::Task<ServerResult> firebase_auth::SignIn_guest() { return firebase_auth_guest::SignIn(); }
engine::Task<ServerResult> firebase_auth::SignIn_google() { return signInWith<firebase_auth_google>("sign"); }
engine::Task<ServerResult> firebase_auth::SignIn_apple() { return signInWith<firebase_auth_apple>("sign"); }
engine::Task<ServerResult> firebase_auth::Link_google() { return signInWith<firebase_auth_google>("link"); }
engine::Task<ServerResult> firebase_auth::Link_apple() { return signInWith<firebase_auth_apple>("link"); }

engine::Task<> firebase_auth::Withdrawal() {
    // A guest has no provider to prove an account with, so the deletion starts directly. The
    // others reach the same Complete through SocialAccount::Use, after signing in again.
    if (firebase::isGuest()) {
        co_await Dialog_withdrawal::Complete();
    } else if (userData::providerId_firebase().find("apple") != std::string::npos) {
        co_await signInWith<firebase_auth_apple>("withdrawal");
    } else {
        co_await signInWith<firebase_auth_google>("withdrawal");
    }
}

}  // namespace orvanthal
