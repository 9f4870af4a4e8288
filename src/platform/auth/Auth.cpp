#include "platform/auth/Auth.h"

#include <memory>

#include "platform/auth/AccountStore.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/files/Files.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/random/SecureRandom.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"

// The embedded identity service. Its accounts stand in the data folder, as does the session: the id of the
// signed-in user.
namespace engine {
namespace {

using Reason = AuthError::Reason;

struct State {
    std::optional<AuthUser> user;
    std::string idToken;
    bool hasFreshSignIn = false;             // in this run: deleting an account asks for it
    std::unique_ptr<AccountStore> accounts;  // the thread's own
    WorkQueue thread{1};                     // ends first
};

State& state() {
    static State instance;
    return instance;
}

std::filesystem::path sessionFile() { return Files::DataFolder() / "session"; }

// Runs a step on the service's own thread. Whatever fails there is an AuthError.
template <class Step>
auto run(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    const auto work = [step, data = Files::DataFolder() / "hosted"]() mutable {
        try {
            std::unique_ptr<AccountStore>& accounts = state().accounts;
            if (!accounts) accounts = std::make_unique<AccountStore>(data);
            return step(*accounts);
        } catch (const AuthError&) {
            throw;
        } catch (const std::exception& error) {
            throw AuthError(Reason::Failed, error.what());
        }
    };
    co_return co_await state().thread.Run(work);
}

// One call of the game to the service.
template <class Step>
auto call(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    const auto line = co_await ServiceLine::Reach("auth");
    if (line == ServiceLine::Result::Offline) throw AuthError(Reason::Offline, "no connection");
    if (line == ServiceLine::Result::Failed) throw AuthError(Reason::Failed, "the service is in trouble");
    co_return co_await run(std::move(step));
}

// A call that ends with a user signed in, now and after the next start.
template <class Step>
Task<AuthUser> signInWith(Step step) {
    const auto work = [step, session = sessionFile()](AccountStore& accounts) {
        const AuthUser user = step(accounts);
        Files::Write(session, user.uid);
        return user;
    };
    const AuthUser user = co_await call(work);
    state().user = user;
    state().idToken = SecureRandom::Letters(40);
    state().hasFreshSignIn = true;
    co_return user;
}

IdentityProviders::Account check(const AuthCredential& credential) {
    const auto account = IdentityProviders::Check(credential.provider, credential.idToken);
    if (!account) throw AuthError(Reason::Refused, "the provider does not vouch for this account");
    return *account;
}

const AuthUser& signedIn() {
    if (!state().user) throw AuthError(Reason::NotSignedIn, "nobody is signed in");
    return *state().user;
}

}  // namespace

Task<bool> Auth::Begin() {
    const auto uid = Files::Read(sessionFile());
    if (!uid || uid->empty() || state().user) co_return true;
    // The kept session counts without a line: the first call to a service will tell.
    const auto find = [uid = *uid](AccountStore& accounts) { return accounts.Find(uid); };
    state().user = co_await run(find);
    if (state().user) state().idToken = SecureRandom::Letters(40);
    co_return true;
}

const std::optional<AuthUser>& Auth::CurrentUser() { return state().user; }

Task<AuthUser> Auth::SignInAnonymously() {
    const Timestamp now = Timestamp::From(WorldTime::Now());
    const auto step = [now](AccountStore& accounts) { return accounts.Create(now); };
    co_return co_await signInWith(step);
}

Task<AuthUser> Auth::SignIn(AuthCredential credential) {
    const auto account = check(credential);
    const Timestamp now = Timestamp::From(WorldTime::Now());
    const auto step = [account, now](AccountStore& accounts) { return accounts.SignIn(account, now); };
    co_return co_await signInWith(step);
}

Task<AuthUser> Auth::Link(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const auto account = check(credential);
    const auto step = [uid, account](AccountStore& accounts) { return accounts.Link(uid, account); };
    co_return co_await signInWith(step);
}

Task<> Auth::Reauthenticate(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const auto account = check(credential);
    const auto step = [account](AccountStore& accounts) { return accounts.OwnerOf(account); };
    const std::string owner = co_await call(step);
    if (owner != uid) throw AuthError(Reason::Refused, "this is another player's account");
    state().hasFreshSignIn = true;
}

Task<> Auth::DeleteUser() {
    const AuthUser user = signedIn();
    if (!user.isAnonymous && !state().hasFreshSignIn) {
        throw AuthError(Reason::NeedsRecentSignIn, "requires recent authentication");
    }
    const auto step = [uid = user.uid](AccountStore& accounts) {
        accounts.Delete(uid);
        return true;
    };
    co_await call(step);
    SignOut();
}

void Auth::SignOut() {
    state().user.reset();
    state().idToken.clear();
    state().hasFreshSignIn = false;
    Files::Delete(sessionFile());
}

Task<std::string> Auth::IdToken() {
    signedIn();
    co_return state().idToken;
}

std::string AccountServer::UidOf(const std::string& idToken) {
    return state().user && !idToken.empty() && idToken == state().idToken ? state().user->uid : "";
}

Task<std::optional<AccountServer::Dates>> AccountServer::DatesOf(std::string uid) {
    const auto step = [uid](AccountStore& accounts) { return accounts.DatesOf(uid); };
    co_return co_await run(step);
}

}  // namespace engine
