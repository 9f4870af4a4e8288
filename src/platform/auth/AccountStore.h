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
    explicit AccountStore(const std::filesystem::path& data) : store(data / "accounts.db") {}

    std::optional<AuthUser> Find(const std::string& uid);
    std::optional<AccountServer::Dates> DatesOf(const std::string& uid);

    AuthUser Create(Timestamp now);  // a guest
    // The owner of an outside account; a new user when it has none.
    AuthUser SignIn(const IdentityProviders::Account& account, Timestamp now);
    AuthUser Link(const std::string& uid, const IdentityProviders::Account& account);
    std::string OwnerOf(const IdentityProviders::Account& account);  // empty: nobody yet
    void Delete(const std::string& uid);

private:
    std::string Add(Value::List providers, Timestamp now);

    DocumentStore store;
};

}  // namespace engine
