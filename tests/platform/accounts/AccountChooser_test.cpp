/*
 * Opens the sign-in pages, presses a button as a player would and checks how the choice ends. A
 * token that comes out of a choice is then handed to IdentityProviders, which must accept it for
 * its own provider but not for another, and with Apple not without its nonce.
 */
#include "platform/accounts/AccountChooser.h"

#include <gtest/gtest.h>

#include "platform/accounts/AppleSignIn.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/codec/Sha256.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"

using namespace engine;

namespace {

using Outcome = AccountChoice::Outcome;

// The page is open as soon as the choice has begun, and pressing a button has to finish it at
// once, without a frame passing; otherwise the throw fails the test. An empty button is for a
// choice that ends by itself.
AccountChoice press(Task<AccountChoice> choosing, const std::string& button) {
    if (!button.empty()) Scene::Get("service_pages/" + button).Get<Button>().Press();
    return choosing.IsDone() ? choosing.await_resume() : throw std::runtime_error("the page is still open");
}

}  // namespace

TEST(AccountChooser, EndsWithAnAccountCancelledOrFailed) {
    EngineComponents::Register();
    AccountChooser::Configure({"client"});
    const AccountChoice chosen = press(AccountChooser::Choose(), "accounts/layout/list/account_1");
    EXPECT_EQ(chosen.outcome, Outcome::Chosen);
    EXPECT_EQ(IdentityProviders::Check({"google.com", chosen.idToken, "", ""}).value().displayName,
              "Oskar Brook");
    EXPECT_FALSE(IdentityProviders::Check({"apple.com", chosen.idToken, "", ""}));
    EXPECT_EQ(press(AccountChooser::Choose(), "accounts/layout/btns/btn_cancel").outcome, Outcome::Cancelled);
    EXPECT_EQ(press(AccountChooser::Choose(), "accounts/layout/btns/btn_fail").outcome, Outcome::Failed);
    ServiceLine::FailNext("accounts", 1);
    EXPECT_EQ(press(AccountChooser::Choose(), "").outcome, Outcome::Failed);
}

TEST(AppleSignIn, ATokenCountsOnlyWithItsNonce) {
    EngineComponents::Register();
    // The sign-in gets the nonce's hash, and the check gets the nonce itself.
    const AccountChoice chosen =
        press(AppleSignIn::Choose(Sha256::HexDigits("once")), "web_sign_in/layout/list/account_0");
    EXPECT_TRUE(IdentityProviders::Check({"apple.com", chosen.idToken, "once", chosen.authorizationCode}));
    EXPECT_FALSE(IdentityProviders::Check({"apple.com", chosen.idToken, "", chosen.authorizationCode}));
}
