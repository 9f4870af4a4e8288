#include "platform/auth/Auth.h"

#include "platform/auth/EmbeddedAccounts.h"
#include "platform/auth/HostedAccounts.h"
#include "platform/base/Log.h"
#include "platform/hosted/Project.h"

namespace engine {
namespace {

using Reason = AuthError::Reason;

struct State {
    std::optional<AuthUser> user;
    bool hasFreshSignIn = false;  // in this run: deleting an account asks for it
};

State& state() {
    static State instance;
    return instance;
}

IdentityService& service() {
    static HostedAccounts hosted;
    if (Project::IsHosted()) return hosted;
    return EmbeddedAccounts::Instance();
}

const AuthUser& signedIn() {
    if (!state().user) throw AuthError(Reason::NotSignedIn, "nobody is signed in");
    return *state().user;
}

// Somebody else may be signed in, or nobody, by the time that the service answers.
bool isStillSignedIn(const std::string& uid) { return state().user && state().user->uid == uid; }

Task<AuthUser> finishSignIn(Task<AuthUser> signingIn) {
    const AuthUser user = co_await std::move(signingIn);
    state().user = user;
    state().hasFreshSignIn = true;
    co_return user;
}

}  // namespace

Task<bool> Auth::Begin() {
    if (state().user) co_return true;
    try {
        state().user = co_await service().Resume();
    } catch (const AuthError& error) {
        Log::Error(std::string("the identity service can't begin: ") + error.what());
        if (error.reason == Reason::WrongProject) throw;
        co_return false;
    }
    co_return true;
}

const std::optional<AuthUser>& Auth::CurrentUser() { return state().user; }

Task<AuthUser> Auth::SignInAnonymously() {
    // A second guest would take the place of the first, whose game nobody could ever reach again.
    if (state().user && state().user->isAnonymous) co_return *state().user;
    co_return co_await finishSignIn(service().SignUp());
}

Task<AuthUser> Auth::SignIn(AuthCredential credential) {
    return finishSignIn(service().SignIn(std::move(credential)));
}

Task<AuthUser> Auth::Link(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const AuthUser user = co_await service().Link(std::move(credential));
    if (isStillSignedIn(uid)) {
        state().user = user;
        state().hasFreshSignIn = true;
    }
    co_return user;
}

Task<> Auth::Reauthenticate(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    co_await service().Reauthenticate(std::move(credential));
    if (isStillSignedIn(uid)) state().hasFreshSignIn = true;
}

Task<> Auth::DeleteUser() {
    const AuthUser user = signedIn();
    if (!user.isAnonymous && !state().hasFreshSignIn) {
        throw AuthError(Reason::NeedsRecentSignIn, "requires recent authentication");
    }
    co_await service().Delete();
    if (isStillSignedIn(user.uid)) SignOut();
}

void Auth::SignOut() {
    state().user.reset();
    state().hasFreshSignIn = false;
    service().SignOut();
}

Task<std::string> Auth::IdToken(std::string refused) {
    signedIn();
    co_return co_await service().IdToken(std::move(refused));
}

}  // namespace engine
