#include "platform/auth/EmbeddedAccounts.h"

#include "platform/auth/IdentityProviders.h"
#include "platform/auth/SessionFile.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/random/SecureRandom.h"
#include "platform/time/WorldTime.h"

namespace engine {
namespace {

using Reason = AuthError::Reason;

SessionFile embeddedSession() { return SessionFile("session"); }

IdentityProviders::Account check(const AuthCredential& credential) {
    const auto account = IdentityProviders::Check(credential);
    if (!account) throw AuthError(Reason::Refused, "the provider does not vouch for this account");
    return *account;
}

std::optional<AuthUser> userOf(const SessionFile& session, AccountStore& accounts, Timestamp now) {
    const std::vector<std::string> names = session.Read();
    if (names.empty()) return {};
    std::optional<AuthUser> user;
    for (const std::string& name : names) {
        if (!user) user = accounts.Find(name);
    }
    for (const std::string& name : names) {
        if (!user) user = accounts.MakeAgain(name, now);
    }
    if (!user && accounts.IsDeleted(names.front())) {
        session.Delete();
    } else if (!user) {
        session.SetAside();
    } else if (user->uid != names.front()) {
        session.Write(user->uid);
    }
    return user;
}

}  // namespace

EmbeddedAccounts& EmbeddedAccounts::Instance() {
    static EmbeddedAccounts instance;
    return instance;
}

// Runs a step on the service's own thread. Whatever fails there is an AuthError.
template <class Step>
auto EmbeddedAccounts::Run(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    try {
        co_return co_await service.Run(step);
    } catch (const AuthError&) {
        throw;
    } catch (const std::exception& error) {
        throw AuthError(Reason::Failed, error.what());
    }
}

// One call of the game to the service.
template <class Step>
auto EmbeddedAccounts::Call(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>> {
    const auto line = co_await ServiceLine::Reach("auth");
    if (line == ServiceLine::Result::Offline) throw AuthError(Reason::Offline, "no connection");
    if (line == ServiceLine::Result::Failed) throw AuthError(Reason::Failed, "the service is in trouble");
    service.KeepCopy().Detach();  // comes after the step
    const bool isAnswerLost = ServiceLine::TakeFailure("sign-ins");
    const auto answering = [&](AccountStore& accounts) {
        if (!isAnswerLost) return step(accounts);
        step(accounts);
        throw AuthError(Reason::Failed, "the answer was lost");
    };
    co_return co_await Run(answering);
}

template <class Step>
Task<AuthUser> EmbeddedAccounts::SignInWith(Step step) {
    const AuthUser user = co_await Call(step);
    const auto keep = [&user, session = embeddedSession()](AccountStore&) { session.Write(user.uid); };
    co_await Run(keep);
    Begin(user);
    co_return user;
}

void EmbeddedAccounts::Begin(const AuthUser& user) {
    uid = user.uid;
    idToken = SecureRandom::Letters(40);
}

Task<std::optional<AuthUser>> EmbeddedAccounts::Resume() {
    const auto step = [session = embeddedSession(), now = Timestamp::From(WorldTime::Now())](
                          AccountStore& accounts) { return userOf(session, accounts, now); };
    const auto user = co_await Run(step);
    if (user) Begin(*user);
    co_return user;
}

Task<AuthUser> EmbeddedAccounts::SignUp() {
    const Timestamp now = Timestamp::From(WorldTime::Now());
    return SignInWith([now](AccountStore& accounts) { return accounts.Create(now); });
}

Task<AuthUser> EmbeddedAccounts::SignIn(AuthCredential credential) {
    const auto account = check(credential);
    const Timestamp now = Timestamp::From(WorldTime::Now());
    const auto step = [account, now](AccountStore& accounts) { return accounts.SignIn(account, now); };
    co_return co_await SignInWith(step);
}

void EmbeddedAccounts::SignOut() {
    uid.clear();
    idToken.clear();
    embeddedSession().Delete();
}

Task<AuthUser> EmbeddedAccounts::Link(AuthCredential credential) {
    const auto account = check(credential);
    const auto step = [user = uid, account](AccountStore& accounts) { return accounts.Link(user, account); };
    co_return co_await Call(step);
}

Task<> EmbeddedAccounts::Reauthenticate(AuthCredential credential) {
    const auto account = check(credential);
    const std::string user = uid;
    const auto step = [account](AccountStore& accounts) { return accounts.OwnerOf(account); };
    const std::string owner = co_await Call(step);
    if (owner != user) throw AuthError(Reason::Refused, "this is another player's account");
}

Task<> EmbeddedAccounts::Delete() {
    const auto step = [user = uid](AccountStore& accounts) { accounts.Delete(user); };
    co_await Call(step);
}

Task<std::string> EmbeddedAccounts::IdToken(std::string) { co_return idToken; }

std::string AccountServer::UidOf(const std::string& idToken) {
    const EmbeddedAccounts& accounts = EmbeddedAccounts::Instance();
    return !idToken.empty() && idToken == accounts.idToken ? accounts.uid : "";
}

Task<std::optional<AccountServer::Dates>> AccountServer::DatesOf(std::string uid) {
    const auto step = [uid](AccountStore& accounts) { return accounts.DatesOf(uid); };
    co_return co_await EmbeddedAccounts::Instance().Run(step);
}

}  // namespace engine
