/*
 * Brings the player in as a guest: both ways in end in SignIn, and the one for a new guest also
 * leaves a flag for the prologue.
 */
#include "account/Dialog_login.h"

#include <utility>

#include "app/states.h"
#include "platform/auth/Auth.h"

namespace orvanthal {

void Dialog_login::Show(std::string_view from) {
    if (from == "title") SignIn().Detach();
}

engine::Task<> Dialog_login::Set_SignIn_guest() {
    co_await engine::Auth::SignInAnonymously();
    // Set before SignIn, so that whatever Set_logined leads to finds it.
    shouldShowProlog = true;
    co_await SignIn();
}

engine::Task<> Dialog_login::SignIn() {
    states::Set_signInStatus(SignInStatus::SignedInGuest);
    co_await states::Set_logined();
}

bool Dialog_login::Consume_shouldShowPrologAfterSignIn() { return std::exchange(shouldShowProlog, false); }

}  // namespace orvanthal
