#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/accounts/AccountChooser.h"
#include "platform/hosted/ServicePage.h"

namespace engine {

// The page on which the embedded identity providers ask for an account: one row for each that
// hosted/server/accounts.json has of the provider, and the ways out.
class AccountPage {
public:
    AccountPage(std::string provider, std::string_view templateName);

    Task<AccountChoice> Choose();
    void Close() { page.Close(); }

private:
    std::string provider;
    ServicePage page;
};

}  // namespace engine
