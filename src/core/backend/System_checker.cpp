/*
 * Asks whether the player may go on: switches for maintenance and for sending everybody out, and a
 * ban on the account. Init judges by the switches as they stand in configs, while the Check
 * methods read them anew first; both end in Passes, which tells the player. The ban has its own
 * path, with the time of the last look kept in the preferences so that it isn't asked too often.
 */
#include "backend/System_checker.h"

#include "app/config/config_cooltime.h"
#include "app/config/config_system.h"
#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "backend/documents/firebase_store.h"
#include "backend/documents/firebase_store_ban.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/userData_transfer.h"

namespace orvanthal {
namespace {

constexpr const char* banTime = "checktime_ban_user";
constexpr std::chrono::seconds banPause{config_cooltime::userBan};

}  // namespace

bool System_checker::IsWhiteUser() {
    const std::string uid = firebase::uid();
    // The list is one string that is searched for the id. An empty id would be found in any
    // string, so it is ruled out first.
    return !uid.empty() && configs::USER_SERVER_FREE.find(uid) != std::string::npos;
}

engine::Task<bool> System_checker::Init() {
    tool::tshow(" LOGINED USER ID : " + firebase::uid());
    if (IsWhiteUser()) {
        tool::tshow("+++++++++++++++ WHITE USER : ");
    } else if (IsBreaktime() || IsKickUserAll()) {
        co_return false;
    }
    Check_notice().Detach();
    co_return true;
}

// A switch that is on keeps all but testers out; the player is told.
bool System_checker::Passes(bool& flag) {
    // The flag is the one in configs itself: for a tester it is switched off there, and later
    // readers such as Check_notice see it off too.
    if (IsWhiteUser()) flag = false;
    if (flag) Dialog_system::Show_breaktime();
    return !flag;
}

bool System_checker::IsBreaktime() { return !Passes(configs::IS_BREAKTIME); }

bool System_checker::IsKickUserAll() {
    if (IsWhiteUser()) tool::tshow("+++ It's WHITE USER in kick user all");
    return !Passes(configs::IS_KICK_USERS_ALL);
}

engine::Task<bool> System_checker::Check(bool& flag, const char* key) {
    if (!IsWhiteUser()) {
        const auto read = co_await firebase_store::Get_config(config_system::isLive() ? "live" : "test", key);
        // A failed read leaves the value known before, so trouble with the line neither locks
        // players out nor lets them in.
        if (read.result == ServerResult::Success) flag = read.value;
    }
    co_return !Passes(flag);
}

engine::Task<bool> System_checker::Check_breaktime() { return Check(configs::IS_BREAKTIME, "IS_BREAKTIME"); }

engine::Task<bool> System_checker::Check_userkick() {
    return Check(configs::IS_KICK_USERS_ALL, "IS_KICK_USERS_ALL");
}

engine::Task<bool> System_checker::Check_notice() {
    // Returns without calling onNotice, so the button stays as it was.
    if (states::isIngamePlay || configs::IS_BREAKTIME) co_return false;
    onNotice(configs::IS_NOTICE);
    co_return configs::IS_NOTICE;
}

engine::Task<> System_checker::Check_userBan() {
    if (!firebase::isSigned()) co_return;
    // Without a stored time the look-up happens at once.
    if (const auto last = engine::Preferences::Get(banTime)) {
        const auto passed = states::time->getNow() - tool::StrToDateTime(*last);
        // A look exactly banPause ago still counts as recent.
        if (std::chrono::duration_cast<std::chrono::seconds>(passed) <= banPause) co_return;
    }
    co_await Process_checkUserBan();
}

engine::Task<> System_checker::Process_checkUserBan() {
    const firebase_store_ban::Answer ban = co_await firebase_store_ban::Check(firebase::uid());
    // A guest who is signed out can never come back. So one whose ban will end stays, and is looked up anew
    // at each start.
    const bool isGuestKept = ban.isBanned && ban.hasEnd && firebase::isGuest();
    if (ban.isBanned) {
        // Signs out a banned player with an account to return to, and a guest whose ban has no
        // end. The message below appears for a kept guest as well.
        if (!isGuestKept) firebase::SignOut();
        Dialog_notice::Show_back_single(json::strUI(text::error),
                                        Filled(json::strUI(text::accountCannotBeUsed), {{"##", "BAN"}}),
                                        states::Quit);
    }
    // For a kept guest no time is stored, since it would make Check_userBan skip the next look-up.
    // For everyone else the pause begins now, banned or not.
    if (!isGuestKept) engine::Preferences::Set(banTime, tool::DateTimeToStr(states::time->getNow()));
}

// Otherwise the pause begun by one player would spare the next one the look-up.
void System_checker::Forget_userBan() { engine::Preferences::Delete(banTime); }

void System_checker::Check_internet() { tool::is_online(); }
void System_checker::Check_conditionShop() { onCheck_offers(); }

void System_checker::Check_upload_playdata() {
    if (!configs::IsNotAllowUpload_gameData()) userData_transfer::Uploads().Detach();
}

}  // namespace orvanthal
