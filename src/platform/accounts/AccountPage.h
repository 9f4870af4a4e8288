#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/accounts/AccountChooser.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/hosted/ServicePage.h"

namespace engine {

// The page on which the embedded identity providers ask for an account: one row for each that
// hosted/server/accounts.json has of the provider, and the ways out.
class AccountPage {
public:
    AccountPage(const std::string& provider, std::string_view templateName);

    Task<AccountChoice> Choose(std::string hashedNonce);  // empty: none
    void Close() { page.Close(); }

private:
    std::vector<IdentityProviders::Account> accounts;
    ServicePage page;
};

}  // namespace engine
