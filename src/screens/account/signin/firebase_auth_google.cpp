/*
 * Lets the player pick a Google account and spends its token on signing in, linking or leaving.
 * SignIn configures the chooser if needed, waits for the choice, and gives the final result to the
 * handler that tells the player. Cancelling is kept apart from failing all the way through.
 */
#include "account/signin/firebase_auth_google.h"

#include "account/signin/SocialAccount.h"
#include "account/signin/firebase_link.h"
#include "app/config/config_url.h"
#include "app/tool/tool.h"
#include "app/windows/Waiting.h"
#include "backend/ServerResult_handler.h"

namespace orvanthal {

engine::Task<ServerResult> firebase_auth_google::SignIn(std::string mode) {
    // The flag belongs to this component, so a new component configures the chooser again.
    if (!isConfigured) Set_configuration();
    const engine::AccountChoice choice = co_await engine::AccountChooser::Choose();
    const ServerResult result = co_await OnAuthenticationFinished(choice, mode);
    co_return ServerResult_handler::Handle(result);
}

void firebase_auth_google::Set_configuration() {
    engine::AccountChooser::Configure({.webClientId = config_url::webClientId,
                                       .wantsEmail = true,
                                       .wantsIdToken = true,
                                       .usesGameAccount = false});
    isConfigured = true;
}

engine::Task<ServerResult> firebase_auth_google::OnAuthenticationFinished(engine::AccountChoice choice,
                                                                          std::string mode) {
    using Outcome = engine::AccountChoice::Outcome;
    // No token to use here, so the waiting sign goes down and the mode no longer matters.
    // Cancelled becomes SkipSending, failed becomes Fail.
    if (choice.outcome != Outcome::Chosen) {
        const bool isFailed = choice.outcome == Outcome::Failed;
        tool::tshow(isFailed ? "google sign in failed" : "google sign in canceled");
        Waiting::Hide();
        co_return isFailed ? ServerResult::Fail : ServerResult::SkipSending;
    }
    if (mode == "link") co_return co_await firebase_link::LinkWithSocial(choice.idToken, "google", "", "");
    if (mode == "withdrawal") co_return co_await Withdrawal(choice.idToken);
    // Every mode other than "link" and "withdrawal" ends as "sign". A restore does not pass here:
    // firebase_link keeps the token and calls SocialAccount itself.
    co_return co_await FirebaseSignIn(choice.idToken);
}

engine::Task<ServerResult> firebase_auth_google::FirebaseSignIn(const std::string& idToken) {
    return SocialAccount::Use(SocialAccount::Google(idToken), "sign");
}

engine::Task<ServerResult> firebase_auth_google::Withdrawal(const std::string& idToken) {
    return SocialAccount::Use(SocialAccount::Google(idToken), "withdrawal");
}

}  // namespace orvanthal
