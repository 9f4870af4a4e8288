#include "platform/accounts/AppleSignIn.h"

#include "platform/accounts/AccountPage.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/random/SecureRandom.h"

namespace engine {

bool AppleSignIn::IsSupported() { return AccountChooser::IsSupported(); }

Task<AccountChoice> AppleSignIn::Choose(std::string hashedNonce) {
    const auto line = co_await ServiceLine::Reach("accounts");
    if (line != ServiceLine::Result::Reached) co_return AccountChoice{};
    AccountPage page("apple.com", "services/web_sign_in");
    AccountChoice choice = co_await page.Choose(hashedNonce);
    if (choice.outcome == AccountChoice::Outcome::Chosen)
        choice.authorizationCode = SecureRandom::Letters(40);
    co_return choice;
}

}  // namespace engine
