// The part of firebase that lets players in, links their accounts and removes them.

#include "account/login/Dialog_login.h"
#include "account/login/Dialog_withdrawal.h"
#include "account/signin/firebase_auth.h"
#include "app/tool/tool.h"
#include "backend/System_checker.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_nickname.h"
#include "backend/firebase.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/crashes/CrashReports.h"
#include "progress/rank/Rank.h"

namespace orvanthal {
namespace {

// Name and scores stand where others see them, and only their owner may take them away.
engine::Task<> hideFromOthers() {
    const engine::Documents::Body body = [](engine::DocumentTransaction& transaction) -> engine::Task<> {
        Rank::Leave(transaction);
        firebase_store_nickname::Remove(transaction);
        co_return;
    };
    co_await engine::Documents::Transact(body);
}

}  // namespace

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
    const std::string name = nickname;
    const bool isUnseen = co_await CloudCall::Insist("Delete Error: ", hideFromOthers);
    const bool isGone = isUnseen && co_await CloudCall::Insist("Delete Error: ", remove);
    if (isGone) co_return true;
    co_await firebase_store_nickname::Set(name);
    Rank::Post_own().Detach();
    co_return false;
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
