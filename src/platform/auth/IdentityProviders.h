#pragma once

#include <optional>
#include <string>

namespace engine {

// The embedded stand-in for the outside identity providers: it vouches for accounts with tokens that only
// it can make and check. The account chooser and the web sign-in page get their tokens here.
class IdentityProviders {
public:
    struct Account {
        std::string provider;  // "google.com", "apple.com"
        std::string subject;   // the account's own id there
        std::string email;
        std::string displayName;
    };
    static std::string Vouch(const Account& account);
    static std::optional<Account> Check(const std::string& provider, const std::string& idToken);
};

}  // namespace engine
