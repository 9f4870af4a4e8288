// The part of firebase that lets players in, links their accounts and removes them.

#include "account/login/Dialog_login.h"
#include "account/login/Dialog_withdrawal.h"
#include "account/signin/firebase_auth.h"
#include "app/tool/tool.h"
#include "backend/System_checker.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/crashes/CrashReports.h"

namespace orvanthal {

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
    // When an answer got lost, the user is gone, and must not be told to play on.
    const CloudCall::Call remove = engine::Auth::DeleteUser;
    co_return co_await CloudCall::Insist("Delete Error: ", remove);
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
