#include "platform/auth/Auth.h"

#include "platform/auth/AccountStore.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServiceThread.h"
#include "platform/random/SecureRandom.h"
#include "platform/time/WorldTime.h"

// The embedded identity service. Its accounts stand in the data folder, as does the session: the id of the
// signed-in user.
namespace engine {
namespace {

using Reason = AuthError::Reason;

struct State {
    std::optional<AuthUser> user;
    std::string idToken;
    bool hasFreshSignIn = false;  // in this run: deleting an account asks for it
    ServiceThread<AccountStore> service;
};

State& state() {
    static State instance;
    return instance;
}

std::filesystem::path sessionFile() { return Files::DataFolder() / "session"; }

// The session is a guest's only way to their game, so it is kept twice. The spare counts only in the place of
// a damaged file, never of a missing one.
std::filesystem::path spareOf(std::filesystem::path session) { return session += ".spare"; }

// Runs a step on the service's own thread. Whatever fails there is an AuthError.
template <class Step>
auto run(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    try {
        co_return co_await state().service.Run(step);
    } catch (const AuthError&) {
        throw;
    } catch (const std::exception& error) {
        throw AuthError(Reason::Failed, error.what());
    }
}

// One call of the game to the service.
template <class Step>
auto call(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    const auto line = co_await ServiceLine::Reach("auth");
    if (line == ServiceLine::Result::Offline) throw AuthError(Reason::Offline, "no connection");
    if (line == ServiceLine::Result::Failed) throw AuthError(Reason::Failed, "the service is in trouble");
    state().service.KeepCopy().Detach();  // comes after the step
    const bool isAnswerLost = ServiceLine::TakeFailure("sign-ins");
    const auto answering = [&](AccountStore& accounts) {
        if (!isAnswerLost) return step(accounts);
        step(accounts);
        throw AuthError(Reason::Failed, "the answer was lost");
    };
    co_return co_await run(answering);
}

// A call that ends with a user signed in, now and after the next start.
template <class Step>
Task<AuthUser> signInWith(Step step) {
    const AuthUser user = co_await call(step);
    const auto keep = [uid = user.uid, session = sessionFile()](AccountStore&) {
        Files::Write(spareOf(session), uid);
        Files::Write(session, uid);
    };
    co_await run(keep);
    state().user = user;
    state().idToken = SecureRandom::Letters(40);
    state().hasFreshSignIn = true;
    co_return user;
}

IdentityProviders::Account check(const AuthCredential& credential) {
    const auto account = IdentityProviders::Check(credential);
    if (!account) throw AuthError(Reason::Refused, "the provider does not vouch for this account");
    return *account;
}

const AuthUser& signedIn() {
    if (!state().user) throw AuthError(Reason::NotSignedIn, "nobody is signed in");
    return *state().user;
}

// Somebody else may be signed in, or nobody, by the time that the service answers.
bool isStillSignedIn(const std::string& uid) { return state().user && state().user->uid == uid; }

std::string nameIn(const std::filesystem::path& file) {
    return std::filesystem::is_regular_file(file) ? Files::Read(file).value_or("") : "";
}

// The user of the kept session. A file that names nobody is set aside: support may yet make sense of it.
std::optional<AuthUser> resume(AccountStore& accounts, const std::filesystem::path& session, Timestamp now) {
    if (!std::filesystem::exists(session)) return {};
    const std::string name = nameIn(session);
    const std::string spareName = nameIn(spareOf(session));
    auto user = accounts.Find(name);
    if (!user) user = accounts.Find(spareName);
    if (!user) user = accounts.MakeAgain(name, now);
    if (!user) user = accounts.MakeAgain(spareName, now);
    if (!user && accounts.IsDeleted(name)) {
        Files::Delete(session);
    } else if (!user) {
        Files::SetAside(session);
    } else if (user->uid != name) {
        Files::Write(session, user->uid);
    }
    return user;
}

}  // namespace

Task<bool> Auth::Begin() {
    if (state().user) co_return true;
    // The kept session counts without a line: the first call to a service will tell.
    const auto step = [session = sessionFile(), now = Timestamp::From(WorldTime::Now())](
                          AccountStore& accounts) { return resume(accounts, session, now); };
    try {
        state().user = co_await run(step);
    } catch (const AuthError& error) {
        Log::Error(std::string("the identity service can't begin: ") + error.what());
        co_return false;
    }
    if (state().user) state().idToken = SecureRandom::Letters(40);
    co_return true;
}

const std::optional<AuthUser>& Auth::CurrentUser() { return state().user; }

Task<AuthUser> Auth::SignInAnonymously() {
    // A second guest would take the place of the first, whose game nobody could ever reach again.
    if (state().user && state().user->isAnonymous) co_return *state().user;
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
    const AuthUser user = co_await call(step);
    if (isStillSignedIn(uid)) {
        state().user = user;
        state().hasFreshSignIn = true;
    }
    co_return user;
}

Task<> Auth::Reauthenticate(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const auto account = check(credential);
    const auto step = [account](AccountStore& accounts) { return accounts.OwnerOf(account); };
    const std::string owner = co_await call(step);
    if (owner != uid) throw AuthError(Reason::Refused, "this is another player's account");
    if (isStillSignedIn(uid)) state().hasFreshSignIn = true;
}

Task<> Auth::DeleteUser() {
    const AuthUser user = signedIn();
    if (!user.isAnonymous && !state().hasFreshSignIn) {
        throw AuthError(Reason::NeedsRecentSignIn, "requires recent authentication");
    }
    const auto step = [uid = user.uid](AccountStore& accounts) { accounts.Delete(uid); };
    co_await call(step);
    if (isStillSignedIn(user.uid)) SignOut();
}

void Auth::SignOut() {
    state().user.reset();
    state().idToken.clear();
    state().hasFreshSignIn = false;
    Files::Delete(sessionFile());
    Files::Delete(spareOf(sessionFile()));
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
