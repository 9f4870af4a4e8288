#include "platform/auth/AccountStore.h"

#include <algorithm>
#include <cctype>
#include <ctime>

#include "platform/base/Log.h"
#include "platform/random/SecureRandom.h"

namespace engine {
namespace {

using Kind = DocumentWrite::Kind;
constexpr int uidLength = 28;

DocumentPath userPath(const std::string& uid) { return {"users", uid}; }

// Provider and account id as two names, so that no letters in them can make one account look like another.
DocumentPath accountPath(const IdentityProviders::Account& account) {
    return {"providers", account.provider, "accounts", account.subject};
}

// The outside accounts, of any provider, that have this text in a field.
std::vector<Document> accountsWith(DocumentStore& store, const std::string& field, const std::string& text) {
    std::vector<Document> found;
    for (const char* provider : {"google.com", "apple.com"}) {
        const DocumentQuery query{
            {"providers", provider, "accounts"}, field, DocumentQuery::Test::Equal, text};
        for (Document& account : store.Find(query)) found.push_back(std::move(account));
    }
    return found;
}

// A mail address belongs to one user, whichever providers know it.
void expectOwnEmail(DocumentStore& store, const IdentityProviders::Account& account, const std::string& uid) {
    if (account.email.empty()) return;
    for (const Document& known : accountsWith(store, "email", account.email)) {
        if (*known.fields.At("uid").As<std::string>() == uid) continue;
        throw AuthError(AuthError::Reason::EmailInUse,
                        "The email address is already in use by another account");
    }
}

DocumentWrite ownership(const IdentityProviders::Account& account, const std::string& uid) {
    return {Kind::Set, accountPath(account), {{"uid", uid}, {"email", account.email}}};
}

Value providerEntry(const IdentityProviders::Account& account) {
    return Value::Map{{"id", account.provider}, {"email", account.email}, {"name", account.displayName}};
}

bool isUid(const std::string& text) {
    return text.size() == uidLength &&
           std::ranges::all_of(text, [](unsigned char sign) { return sign < 128 && std::isalnum(sign); });
}

std::string dateText(const Value& time) {
    const std::time_t seconds = time.As<Timestamp>()->seconds;
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &parts)};
}

}  // namespace

AccountStore::AccountStore(const std::filesystem::path& data)
    : store(data / "accounts.db"), copy(data / "accounts_copy.db") {
    if (store.TakeNewer(copy) > 0) Log::Warning("lost accounts came back from their copy");
}

std::optional<AuthUser> AccountStore::Find(const std::string& uid) {
    if (!isUid(uid)) return {};
    const Document document = store.Read(userPath(uid));
    if (!document.exists) return {};
    AuthUser user;
    user.uid = uid;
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

std::optional<AccountServer::Dates> AccountStore::DatesOf(const std::string& uid) {
    const Document user = store.Read(userPath(uid));
    if (!user.exists) return {};
    return AccountServer::Dates{dateText(user.fields.At("created")), dateText(user.fields.At("signedIn"))};
}

void AccountStore::Add(const std::string& uid, Value::List providers, Timestamp now) {
    const Fields fields{{"created", now}, {"signedIn", now}, {"providers", std::move(providers)}};
    store.Apply({Kind::Set, userPath(uid), fields}, now);
}

AuthUser AccountStore::Create(Timestamp now) {
    const std::string uid = SecureRandom::Letters(uidLength);
    store.Transaction([&] { Add(uid, {}, now); });
    return *Find(uid);
}

bool AccountStore::IsDeleted(const std::string& uid) {
    return isUid(uid) && store.Version(userPath(uid)) > 0 && !store.Read(userPath(uid)).exists;
}

std::optional<AuthUser> AccountStore::MakeAgain(const std::string& uid, Timestamp now) {
    if (!isUid(uid) || store.Version(userPath(uid)) > 0) return {};
    store.Transaction([&] { Add(uid, {}, now); });
    return Find(uid);
}

AuthUser AccountStore::SignIn(const IdentityProviders::Account& account, Timestamp now) {
    std::string uid;
    store.Transaction([&] {
        uid = OwnerOf(account);
        if (uid.empty()) {
            expectOwnEmail(store, account, uid);
            uid = SecureRandom::Letters(uidLength);
            Add(uid, {providerEntry(account)}, now);
            store.Apply(ownership(account, uid), now);
        }
        store.Apply({Kind::Update, userPath(uid), {{"signedIn", now}}}, now);
    });
    return *Find(uid);
}

AuthUser AccountStore::Link(const std::string& uid, const IdentityProviders::Account& account) {
    store.Transaction([&] {
        const std::string owner = OwnerOf(account);
        if (owner == uid) return;
        if (!owner.empty()) {
            throw AuthError(AuthError::Reason::AlreadyInUse, "this account belongs to another player");
        }
        expectOwnEmail(store, account, uid);
        const Document user = store.Read(userPath(uid));
        if (!user.exists) throw AuthError(AuthError::Reason::NotSignedIn, "this user was deleted");
        Value::List providers = *user.fields.At("providers").As<Value::List>();
        providers.push_back(providerEntry(account));
        store.Apply(ownership(account, uid), {});
        store.Apply({Kind::Update, userPath(uid), {{"providers", providers}}}, {});
    });
    return *Find(uid);
}

std::string AccountStore::OwnerOf(const IdentityProviders::Account& account) {
    const Document link = store.Read(accountPath(account));
    return link.exists ? *link.fields.At("uid").As<std::string>() : "";
}

void AccountStore::Delete(const std::string& uid) {
    store.Transaction([&] {
        for (const Document& account : accountsWith(store, "uid", uid)) {
            store.Apply({Kind::Delete, account.path, {}}, {});
        }
        store.Apply({Kind::Delete, userPath(uid), {}}, {});
    });
}

}  // namespace engine
