/*
 * Ties a guest's game to a Google or Apple account, or loads the game that such an account already
 * has. LinkWithSocial tries to link; when the account is taken, it asks the player, and
 * Restore_data then removes the guest, clears the device and signs in to the other account. The
 * platform and the token stay in fields between these steps, because the answer to the question
 * comes long after the call has returned. BeginAccountLink stays in force until the link is
 * settled or the restore is given up.
 */
#include "account/signin/firebase_link.h"

#include "account/login/Dialog_login.h"
#include "account/settings/Setting.h"
#include "account/settings/Setting_account.h"
#include "account/signin/SocialAccount.h"
#include "account/signin/firebase_auth_apple.h"
#include "app/state/Ingame.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Waiting.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "player/persistence/userData_transfer.h"

namespace orvanthal {
namespace {

engine::Task<ServerResult> tryToLink(engine::AuthCredential credential) {
    try {
        co_await SocialAccount::Link(credential);
        co_return ServerResult::Success;
    } catch (const engine::AuthError& error) {
        // An account in use is an expected answer and leads to the question about restoring, so it
        // gets a warning and its own result.
        if (error.reason == engine::AuthError::Reason::AlreadyInUse) {
            engine::Log::Warning(std::string("Already linked account: ") + error.what());
            co_return ServerResult::AlreadyExists;
        }
        CloudCall::LogFailure("Fail to link with social account: ");
        co_return ServerResult::Error;
    }
}

}  // namespace

// --- Linking

engine::Task<ServerResult> firebase_link::LinkWithSocial(std::string idToken, std::string platform,
                                                         std::string rawNonce, std::string autorizationCode) {
    // Only a guest can be linked; anyone else is turned away before the transfer begins.
    if (!firebase::isGuest()) {
        engine::Log::Warning("no user");
        co_return ServerResult_handler::Handle(ServerResult::Fail);
    }
    userData_transfer::BeginAccountLink();
    Waiting::Show();
    // Kept for Complete_link and for SignIn_again, which runs only after the player has agreed to
    // restore.
    target_platform = platform;
    selected_idToken = idToken;
    const engine::AuthCredential credential = platform == "google"
                                                  ? SocialAccount::Google(idToken)
                                                  : SocialAccount::Apple(idToken, rawNonce, autorizationCode);
    const ServerResult result = co_await tryToLink(credential);
    // Returns without ending the transfer, since the player's answer decides that: declining ends
    // it, agreeing goes on to Restore_data. The result skips the handler because the question
    // already tells the player.
    if (result == ServerResult::AlreadyExists) {
        Show_dialog_restore();
        co_return result;
    }
    // From here no restore follows, so the transfer ends for success and failure alike, and before
    // Complete_link starts the uploads.
    userData_transfer::EndAccountLink();
    if (result == ServerResult::Success) co_await Complete_link();
    co_return ServerResult_handler::Handle(result);
}

// Players link in order to go on elsewhere, often at once. So the server gets everything now, and this device
// gives way to the next one from now on: two that play side by side would write over each other's saves.
engine::Task<> firebase_link::Complete_link() {
    states::Set_signInStatus(target_platform == "google" ? SignInStatus::SignedInGoogle
                                                         : SignInStatus::SignedInApple);
    co_await firebase_store_accountDuplicate::RegisterDuplicateLoginListener();
    // The upload runs on by itself, so the window closes without waiting for it.
    userData_transfer::Uploads().Detach();
    Setting_account::RefreshUI();
    Dialog_login::Hide();
    Waiting::Hide();
}

// --- Restoring

void firebase_link::Show_dialog_restore() {
    // The question needs an answer, so the waiting sign has to be out of the way first.
    Waiting::Hide();
    Dialog_notice::Show(
        json::strUI(text::account), json::strUI(text::loadAccountSaveQuestion),
        [] { Restore_data().Detach(); }, userData_transfer::EndAccountLink, true, json::strUI(text::restore),
        true, "left", "submit_restore_data");
}

engine::Task<> firebase_link::Restore_data() {
    Waiting::Show();
    const bool isGuestGone = co_await firebase::Remove_user();
    // The guest's local data is still whole at this point, so a failed removal ends the attempt
    // and the player goes on as before.
    if (!isGuestGone) {
        userData_transfer::EndAccountLink();
        Waiting::Hide();
        Dialog_notice::Show_message(json::strUI(text::signInFailed), json::strUI(text::signInFailedDesc));
        co_return;
    }
    // From here there is no way back to the guest, so the player in play and the local data go
    // before the other account comes in.
    Ingame::DropPlayer();
    userData_transfer::Clear_localDataAll();
    const ServerResult result = co_await SignIn_again();
    // Success needs nothing more here: SocialAccount::Use has already started Complete_restore.
    if (result != ServerResult::Success) Return_toSignIn(result);
}

// An Apple token counts once, so that page opens a second time.
engine::Task<ServerResult> firebase_link::SignIn_again() {
    if (target_platform == "apple") return v::trSystem().GetOrAdd<firebase_auth_apple>().SignIn("restore");
    // The Google token from the link attempt is used again, so the player need not choose an
    // account twice.
    return SocialAccount::Use(SocialAccount::Google(selected_idToken), "restore");
}

// The guest is gone and the other account is not in: it waits, untouched, behind the sign-in window.
void firebase_link::Return_toSignIn(ServerResult result) {
    userData_transfer::EndAccountLink();
    // The guest's status has to go too, as no account is signed in now.
    states::Set_signInStatus(SignInStatus::Unsigned);
    Dialog_login::Hide();
    Setting::Hide();
    Title::Show_restart();
    Dialog_login::Show("title").Detach();
    // Closing the page was the player's own choice, so no failure is reported.
    if (result == ServerResult::SkipSending) return;
    Dialog_notice::Show_message(json::strUI(text::signInFailed), json::strUI(text::signInFailedDesc));
}

engine::Task<> firebase_link::Complete_restore() {
    Waiting::Show();
    const bool isWelcome = co_await Dialog_login::Process_diroz();
    // The player is changed only if Process_diroz gives true; otherwise the restore stops here.
    if (isWelcome) co_await Ingame::ChangePlayer();
}

}  // namespace orvanthal
