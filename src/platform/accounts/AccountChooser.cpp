/*
 * Lets the player choose an account on a page of the game's own, once the service line for
 * accounts has been reached. Each failure on the way ends in an empty AccountChoice, so callers
 * have to check for that.
 */
#include "platform/accounts/AccountChooser.h"

#include "platform/accounts/AccountPage.h"
#include "platform/base/Log.h"
#include "platform/hosted/Project.h"
#include "platform/hosted/ServiceLine.h"

namespace engine {
namespace {

AccountChooser::Configuration configuration;

}  // namespace

// The embedded providers come with the game; the real ones have their pages on phones.
bool AccountChooser::IsSupported() { return !Project::IsHosted(); }

// Replaces the settings as a whole; Choose reads them only after its wait for the line.
void AccountChooser::Configure(Configuration newConfiguration) {
    configuration = std::move(newConfiguration);
}

Task<AccountChoice> AccountChooser::Choose() {
    const auto line = co_await ServiceLine::Reach("accounts");
    if (line != ServiceLine::Result::Reached) co_return AccountChoice{};
    if (configuration.webClientId.empty() || !configuration.wantsIdToken) {
        Log::Error("the account chooser needs a web client id and the wish for an ID token");
        co_return AccountChoice{};
    }
    AccountPage page("google.com", "services/accounts");
    co_return co_await page.Choose("");
}

}  // namespace engine
