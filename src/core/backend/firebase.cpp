#include "backend/firebase.h"

#include "account/login/Dialog_login.h"
#include "account/login/Dialog_withdrawal.h"
#include "app/tool/tool.h"
#include "backend/System_checker.h"
#include "backend/documents/CloudCall.h"
#include "backend/signin/firebase_auth.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/crashes/CrashReports.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/SaveFiles.h"

namespace orvanthal {

engine::Task<> firebase::Init() { return InitializeFirebase(); }

engine::Task<> firebase::InitializeFirebase() {
    isInitialized = co_await engine::Auth::Begin();
    if (isInitialized) {
        engine::CrashReports::ReportUncaught();
    } else {
        engine::Log::Error("the hosted services can't be used on this device");
    }
    // The device may have kept the session of an earlier installation. Lost preferences look the same, but
    // leave the saves' folder: a guest who was signed out then could never come back.
    if (is_first_launch() && isSigned() && !SaveFiles::HasFolder()) SignOut();
    engine::Log::Info("the hosted services are ready");
}

// True once in the life of an installation.
bool firebase::is_first_launch() {
    constexpr const char* mark = "is_first_launched";
    if (engine::Preferences::Has(mark)) return false;
    engine::Preferences::Set(mark, 1);
    return true;
}

bool firebase::isSigned() { return isInitialized && engine::Auth::CurrentUser().has_value(); }
bool firebase::isGuest() { return isSigned() && engine::Auth::CurrentUser()->isAnonymous; }
std::string firebase::uid() { return isSigned() ? engine::Auth::CurrentUser()->uid : ""; }
void firebase::SignOut() { engine::Auth::SignOut(); }

engine::Task<ServerResult> firebase::SignIn_auto() { return firebase_auth::SignIn_auto(); }
engine::Task<ServerResult> firebase::SignIn_guest() { return firebase_auth::SignIn_guest(); }
engine::Task<ServerResult> firebase::SignIn_google() { return firebase_auth::SignIn_google(); }
engine::Task<ServerResult> firebase::SignIn_apple() { return firebase_auth::SignIn_apple(); }
engine::Task<ServerResult> firebase::Link_google() { return firebase_auth::Link_google(); }
engine::Task<ServerResult> firebase::Link_apple() { return firebase_auth::Link_apple(); }

engine::Task<bool> firebase::Remove_user() {
    if (!isSigned()) co_return true;
    tool::tshow("REMOVE USER : " + uid());
    co_await Dialog_withdrawal::Set_nickname_legacy();
    try {
        co_await engine::Auth::DeleteUser();
        tool::tshow("+++ the user is deleted");
    } catch (...) {
        CloudCall::LogFailure("Delete Error: ");
        co_return false;
    }
    co_return true;
}

engine::Task<> firebase::SetComplete_signIn() {
    if (!isSigned()) co_return;
    System_checker::Check_breaktime().Detach();
    System_checker::Check_userkick().Detach();
    co_await Dialog_login::Process_diroz();
    engine::CrashReports::SetUserId(uid());
    engine::Log::Info("signed in as " + uid());
}

}  // namespace orvanthal
