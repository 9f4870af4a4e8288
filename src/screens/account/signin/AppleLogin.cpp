/*
 * Asks the device for an Apple account and passes the token on, either to link the guest or to
 * sign in through SocialAccount. SignIn starts Request without waiting for it, so results reach
 * the player through the handlers and not through a return value.
 */
#include "account/signin/AppleLogin.h"

#include "account/signin/SocialAccount.h"
#include "account/signin/firebase_link.h"
#include "app/windows/Waiting.h"
#include "backend/ServerResult_handler.h"
#include "platform/accounts/AppleSignIn.h"
#include "platform/base/Log.h"
#include "platform/codec/Sha256.h"
#include "platform/random/SecureRandom.h"

namespace orvanthal {

std::string AppleLogin::GenerateRandomString(int length) {
    return engine::SecureRandom::From("0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._",
                                      length);
}

std::string AppleLogin::GenerateSHA256NonceFromRawNonce(const std::string& rawNonce) {
    return engine::Sha256::HexDigits(rawNonce);
}

void AppleLogin::SignIn(std::string mode) {
    // Leaves before the waiting sign goes up, since nothing after this would take it down.
    if (!engine::AppleSignIn::IsSupported()) return;
    Waiting::Show();
    Request(std::move(mode)).Detach();
}

engine::Task<> AppleLogin::Request(std::string mode) {
    using Outcome = engine::AccountChoice::Outcome;
    // The component can be destroyed during the waits below, so it is checked through this
    // reference before its use at the end.
    const engine::Ref<AppleLogin> self = this;
    const std::string rawNonce = GenerateRandomString(32);
    // Apple gets only the hash, and the raw value goes with the token to the sign-in service,
    // which can hash it again and compare it with the one inside the token.
    const std::string nonce = GenerateSHA256NonceFromRawNonce(rawNonce);
    const engine::AccountChoice choice = co_await engine::AppleSignIn::Choose(nonce);
    if (choice.outcome != Outcome::Chosen) {
        // A cancelled choice is no error, so it only takes the waiting sign down.
        if (choice.outcome == Outcome::Failed) engine::Log::Error("the device's Apple sign-in failed");
        Waiting::Hide();
    } else if (mode == "link") {
        co_await firebase_link::LinkWithSocial(choice.idToken, "apple", rawNonce, choice.authorizationCode);
    } else {
        const auto credential = SocialAccount::Apple(choice.idToken, rawNonce, choice.authorizationCode);
        co_await Set_result(credential, mode);
        if (self) self->Destroy();
    }
}

engine::Task<> AppleLogin::Set_result(engine::AuthCredential credential, std::string mode) {
    const ServerResult result = co_await SocialAccount::Use(credential, mode);
    ServerResult_handler::Handle(result);
}

}  // namespace orvanthal
