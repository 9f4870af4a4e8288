#pragma once

#include <optional>
#include <string>

#include "platform/auth/Auth.h"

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
    // A token that is made for a nonce counts only together with the text whose SHA-256 that is.
    static std::string Vouch(const Account& account, const std::string& hashedNonce = "");
    static std::optional<Account> Check(const AuthCredential& credential);
};

}  // namespace engine
