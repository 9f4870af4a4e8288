/*
 * Sends sign-in, account linking and withdrawal to the provider that fits: guest, Google or Apple.
 * Google and Apple share one entry point each and learn from a mode word what is wanted.
 * Withdrawal picks its way by the kind of account, and only the guest's way is carried out here,
 * from blocking saves to the closing notice.
 */
#include "backend/signin/firebase_auth.h"

#include "account/login/Dialog_withdrawal.h"
#include "app/state/states.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "backend/signin/firebase_auth_apple.h"
#include "backend/signin/firebase_auth_google.h"
#include "backend/signin/firebase_auth_guest.h"
#include "data/json.h"
#include "platform/auth/Auth.h"
#include "platform/preferences/Preferences.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Waits.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// The provider is a component of the system node, added at its first use and found again
// afterwards.
template <class Provider>
engine::Task<ServerResult> signInWith(const char* mode) {
    return v::trSystem().GetOrAdd<Provider>().SignIn(mode);
}

}  // namespace

engine::Task<ServerResult> firebase_auth::SignIn_auto() {
    if (!firebase::isSigned()) co_return ServerResult::NoData;
    userData::Set_uid_firebase(firebase::uid());
    // Not awaited: Success is returned without waiting for this to finish.
    firebase::SetComplete_signIn().Detach();
    co_return ServerResult::Success;
}

engine::Task<ServerResult> firebase_auth::SignIn_guest() { return firebase_auth_guest::SignIn(); }
engine::Task<ServerResult> firebase_auth::SignIn_google() { return signInWith<firebase_auth_google>("sign"); }
engine::Task<ServerResult> firebase_auth::SignIn_apple() { return signInWith<firebase_auth_apple>("sign"); }
engine::Task<ServerResult> firebase_auth::Link_google() { return signInWith<firebase_auth_google>("link"); }
engine::Task<ServerResult> firebase_auth::Link_apple() { return signInWith<firebase_auth_apple>("link"); }

engine::Task<> firebase_auth::Withdrawal() {
    // The signed-in test must stay first, because CurrentUser() is dereferenced right after it.
    if (firebase::isSigned() && engine::Auth::CurrentUser()->isAnonymous) {
        co_await Withdrawal_guest();
    } else if (userData::providerId_firebase().find("apple") != std::string::npos) {
        co_await signInWith<firebase_auth_apple>("withdrawal");
    } else {
        // Google is the fallback: an id without "apple" in it, even an empty one, ends here.
        co_await signInWith<firebase_auth_google>("withdrawal");
    }
}

engine::Task<> firebase_auth::Withdrawal_guest() {
    Waiting::Show_trans();
    // The game runs on behind the farewell: a save would bring back what is deleted here.
    userData_transfer::BlockSaveAndUploadByServerResult();
    co_await firebase::Remove_user();
    engine::Preferences::DeleteAll();
    userData_transfer::Clear_localDataAll();
    // Real seconds, so the wait doesn't hang on the speed of game time.
    co_await engine::WaitRealSeconds(2);
    Dialog_withdrawal::Hide();
    Dialog_notice::Show(json::strUI(text::deleteAccount), json::strUI(text::accountIsGone), states::Quit, {},
                        false, json::strUI(text::quit), true, "left", "withdrawal_complete");
    Waiting::Hide();
}

}  // namespace orvanthal
