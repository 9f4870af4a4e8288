#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "platform/auth/AccountServer.h"
#include "platform/auth/Auth.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/documents/DocumentStore.h"

namespace engine {

// The accounts of the embedded identity service: users, and which outside account belongs to whom. Each call
// happens whole or not at all. Used on the service's own thread.
class AccountStore {
public:
    explicit AccountStore(const std::filesystem::path& data);
    void KeepCopy() { copy.TakeNewer(store); }

    std::optional<AuthUser> Find(const std::string& uid);
    // A user of whom this store has never heard is one that it has lost: their documents wait for them under
    // that id. Nothing when it is no id, or that of a user who was deleted.
    std::optional<AuthUser> MakeAgain(const std::string& uid, Timestamp now);
    bool IsDeleted(const std::string& uid);
    std::optional<AccountServer::Dates> DatesOf(const std::string& uid);

    AuthUser Create(Timestamp now);  // a guest
    // The owner of an outside account; a new user when it has none.
    AuthUser SignIn(const IdentityProviders::Account& account, Timestamp now);
    AuthUser Link(const std::string& uid, const IdentityProviders::Account& account);
    std::string OwnerOf(const IdentityProviders::Account& account);  // empty: nobody yet
    void Delete(const std::string& uid);

private:
    void Add(const std::string& uid, Value::List providers, Timestamp now);

    DocumentStore store;
    DocumentStore copy;  // for the day on which the first one is damaged
};

}  // namespace engine
