#include "platform/auth/Auth.h"

#include "platform/auth/IdentityProviders.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentStore.h"
#include "platform/files/Files.h"
#include "platform/random/SecureRandom.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"

// The embedded identity service: accounts stand in a document store of their own, the session in a file.
namespace engine {
namespace {

using Reason = AuthError::Reason;
constexpr int uidLength = 28;

std::optional<AuthUser> currentUser;
std::string idToken;
bool hasFreshSignIn = false;  // in this run: deleting an account asks for it

WorkQueue& thread() {
    static WorkQueue queue(1);
    return queue;
}

std::filesystem::path sessionFile() { return Files::DataFolder() / "session"; }

DocumentStore& accounts(const std::filesystem::path& data) {
    static DocumentStore store(data / "hosted" / "accounts.db");
    return store;
}

// One call to the service, on its own thread.
template <class Step>
auto call(Step step) -> Task<std::invoke_result_t<Step&, DocumentStore&>> {
    if (Network::Delay() > 0) co_await WaitRealSeconds(Network::Delay());
    if (!Network::IsReachable()) throw AuthError(Reason::Offline, "no connection");
    const auto work = [step, data = Files::DataFolder()]() mutable { return step(accounts(data)); };
    co_return co_await thread().Run(work);
}

DocumentPath userPath(const std::string& uid) { return {"users", uid}; }

// Provider and account id as two names, so that no letters in them can make one account look like another.
DocumentPath accountPath(const IdentityProviders::Account& account) {
    return {"providers", account.provider, "accounts", account.subject};
}

AuthUser userFrom(const Document& document) {
    AuthUser user;
    user.uid = document.path.back();
    user.created = document.fields.At("created").As<Timestamp>()->ToPoint();
    for (const Value& entry : *document.fields.At("providers").As<Value::List>()) {
        const Value::Map& provider = *entry.As<Value::Map>();
        user.providers.push_back({*provider.At("id").As<std::string>(),
                                  *provider.At("email").As<std::string>(),
                                  *provider.At("name").As<std::string>()});
    }
    user.isAnonymous = user.providers.empty();
    return user;
}

Value providerEntry(const IdentityProviders::Account& account) {
    return Value::Map{{"id", account.provider}, {"email", account.email}, {"name", account.displayName}};
}

std::string createUser(DocumentStore& store, Timestamp now, Value::List providers) {
    const std::string uid = SecureRandom::Letters(uidLength);
    store.Apply({DocumentWrite::Kind::Set,
                 userPath(uid),
                 {{"created", now}, {"signedIn", now}, {"providers", std::move(providers)}}},
                now);
    return uid;
}

IdentityProviders::Account check(const AuthCredential& credential) {
    const auto account = IdentityProviders::Check(credential.provider, credential.idToken);
    if (!account) throw AuthError(Reason::Refused, "the provider does not vouch for this account");
    return *account;
}

// The user that an account belongs to; empty when it is new.
std::string ownerOf(DocumentStore& store, const IdentityProviders::Account& account) {
    const Document link = store.Read(accountPath(account)).document;
    return link.exists ? *link.fields.At("uid").As<std::string>() : "";
}

const AuthUser& begin(AuthUser user) {
    currentUser = std::move(user);
    idToken = SecureRandom::Letters(40);
    hasFreshSignIn = true;
    Files::Write(sessionFile(), currentUser->uid);
    return *currentUser;
}

const AuthUser& signedIn() {
    if (!currentUser) throw AuthError(Reason::NotSignedIn, "nobody is signed in");
    return *currentUser;
}

}  // namespace

Task<bool> Auth::Begin() {
    const auto uid = Files::Read(sessionFile());
    if (!uid || uid->empty() || currentUser) co_return true;
    // The kept session counts without a line: the first call to a service will tell.
    const auto work = [uid = *uid, data = Files::DataFolder()] {
        return accounts(data).Read(userPath(uid)).document;
    };
    const Document user = co_await thread().Run(work);
    if (user.exists) {
        currentUser = userFrom(user);
        idToken = SecureRandom::Letters(40);
    }
    co_return true;
}

const std::optional<AuthUser>& Auth::CurrentUser() { return currentUser; }

Task<AuthUser> Auth::SignInAnonymously() {
    const Timestamp now = Timestamp::From(WorldTime::Now());
    const auto step = [now](DocumentStore& store) {
        return userFrom(store.Read(userPath(createUser(store, now, {}))).document);
    };
    co_return begin(co_await call(step));
}

Task<AuthUser> Auth::SignIn(AuthCredential credential) {
    const auto account = check(credential);
    const Timestamp now = Timestamp::From(WorldTime::Now());
    const auto step = [account, now](DocumentStore& store) {
        std::string uid = ownerOf(store, account);
        store.Transaction([&] {
            if (uid.empty()) {
                uid = createUser(store, now, {providerEntry(account)});
                store.Apply({DocumentWrite::Kind::Set, accountPath(account), {{"uid", uid}}}, now);
            }
            store.Apply({DocumentWrite::Kind::Update, userPath(uid), {{"signedIn", now}}}, now);
        });
        return userFrom(store.Read(userPath(uid)).document);
    };
    co_return begin(co_await call(step));
}

Task<AuthUser> Auth::Link(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const auto account = check(credential);
    const auto step = [account, uid](DocumentStore& store) {
        if (!ownerOf(store, account).empty()) {
            throw AuthError(Reason::AlreadyInUse, "this account belongs to another player");
        }
        Value::List providers = *store.Read(userPath(uid)).document.fields.At("providers").As<Value::List>();
        providers.push_back(providerEntry(account));
        store.Transaction([&] {
            store.Apply({DocumentWrite::Kind::Set, accountPath(account), {{"uid", uid}}}, {});
            store.Apply({DocumentWrite::Kind::Update, userPath(uid), {{"providers", providers}}}, {});
        });
        return userFrom(store.Read(userPath(uid)).document);
    };
    co_return begin(co_await call(step));
}

Task<> Auth::Reauthenticate(AuthCredential credential) {
    const std::string uid = signedIn().uid;
    const auto account = check(credential);
    const auto step = [account](DocumentStore& store) { return ownerOf(store, account); };
    if (co_await call(step) != uid) throw AuthError(Reason::Refused, "this is another player's account");
    hasFreshSignIn = true;
}

Task<> Auth::DeleteUser() {
    const AuthUser user = signedIn();
    if (!user.isAnonymous && !hasFreshSignIn) {
        throw AuthError(Reason::NeedsRecentSignIn, "requires recent authentication");
    }
    const auto step = [uid = user.uid](DocumentStore& store) {
        std::vector<DocumentPath> links;
        for (const char* provider : {"google.com", "apple.com"}) {
            DocumentQuery own;
            own.collection = {"providers", provider, "accounts"};
            own.field = "uid";
            own.test = DocumentQuery::Test::Equal;
            own.value = uid;
            for (const Document& link : store.Find(own)) links.push_back(link.path);
        }
        store.Transaction([&] {
            for (const DocumentPath& link : links) store.Apply({DocumentWrite::Kind::Delete, link, {}}, {});
            store.Apply({DocumentWrite::Kind::Delete, userPath(uid), {}}, {});
        });
        return true;
    };
    co_await call(step);
    SignOut();
}

void Auth::SignOut() {
    currentUser.reset();
    idToken.clear();
    hasFreshSignIn = false;
    Files::Delete(sessionFile());
}

Task<std::string> Auth::IdToken() {
    signedIn();
    co_return idToken;
}

}  // namespace engine
