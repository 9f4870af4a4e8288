/*
 * Signs the player in as a guest or with Google or Apple, then brings the game's state in line
 * with the account. Show opens the window: from the title it first tries a sign-in that is already
 * there, and from elsewhere it offers to link an account. The buttons pass through SignInIfAgreed,
 * which asks for both consents before it starts a firebase call. Process_diroz is the second half,
 * which checks the system and then sets status, nickname, account data and wallet in turn. Both
 * halves share the origin kept in from, which decides between signing in and linking, and where
 * the player goes afterwards.
 */
#include "account/login/Dialog_login.h"

#include <array>
#include <utility>

#include "account/settings/Setting_account.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/ServerResult_handler.h"
#include "backend/System_checker.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "backend/documents/firebase_store_nickname.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "platform/accounts/AccountChooser.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

// SetStatus uses the value of an AccountDuplicateStatus as the index here, so the order must match
// that enum. A value beyond the end makes at() throw.
const std::array<std::string, 5> sessionNames{"NotSignedIn", "FirstLogin", "DuplicateDetected", "Listening",
                                              "Error"};

void askForConsent(TextId consent) {
    if (Toast::CanShow()) return Toast::Show(json::strUI(consent), "negative");
    Dialog_notice::Show_message(json::strUI(text::signIn), json::strUI(consent));
}

}  // namespace

// --- The window

engine::Task<> Dialog_login::Show(std::string origin) {
    if (!window.Open()) co_return;
    // Hidden at first, so that a player who is already signed in doesn't see the form. ShowManual
    // or the lines for other origins lay it out when it is needed.
    window.Root().SetActive(false);
    WireButtons();
    anal::Track_start_login_server();
    from = std::move(origin);
    // Consent is asked for anew at each opening.
    isCheckedPrivacy = false;
    isCheckedTerms = false;
    if (from == "title") {
        co_await Set_SignIn_auto();
        co_return;
    }
    tool::ShowLayout(window.Root(), "DIALOG_LOGIN");
    // Outside the title the window links an account, for which a guest sign-in is no use.
    window.Get("layout/btns/btn_guest").SetActive(false);
    SetUI();
}

void Dialog_login::WireButtons() {
    window.Button("layout/agree_privacy/btn_agree").OnPress(Press_checkAgreePrivacy);
    window.Button("layout/agree_terms/btn_agree").OnPress(Press_checkAgreeTerms);
    window.Button("layout/btnLinks/btn_privacy").OnPress(Setting_account::Press_privacy);
    window.Button("layout/btnLinks/btn_terms").OnPress(Setting_account::Press_terms);
    window.Button("layout/btns/btn_guest").OnPress(Press_guest);
    window.Button("layout/btns/btn_google").OnPress(Press_google);
    window.Button("layout/btns/btn_apple").OnPress(Press_apple);
    // The origin is read at the press and not when the button is wired. At the title this button
    // asks whether to quit, while the outer btn_close does nothing there.
    window.Button("layout/btn_close").OnPress([] { from == "title" ? Press_exit() : Press_close(); });
    window.Button("btn_close").OnPress([] {
        if (from != "title") Press_close();
    });
}

void Dialog_login::SetUI() {
    window.Label("layout/t_title", text::signIn);
    window.Label("layout/desc_privacy/t", text::readBothPages);
    window.Label("layout/btnLinks/btn_privacy/t", text::privacyPolicy);
    window.Label("layout/btnLinks/btn_terms/t", text::termsOfService);
    window.Label("layout/agree_privacy/btn_agree/t", text::agreeToPrivacy);
    window.Label("layout/agree_terms/btn_agree/t", text::agreeToTerms);
    window.Label("layout/desc_account/t", text::signInKeepsTowersSafe);
    window.Label("layout/btns/btn_guest/t", text::guest);
    window.Label("layout/btn_close/t", from == "title" ? text::quit : text::close);
    for (const char* provider : {"btn_google", "btn_apple"}) {
        window.Get("layout/btns").Get(provider).SetActive(engine::AccountChooser::IsSupported());
    }
    SetUI_checkboxPrivacy();
    SetUI_checkboxTerms();
}

void Dialog_login::SetUI_checkboxPrivacy() {
    window.Get("layout/agree_privacy/btn_agree/icon/on").SetActive(isCheckedPrivacy);
    window.Get("layout/agree_privacy/btn_agree/icon/off").SetActive(!isCheckedPrivacy);
}

void Dialog_login::SetUI_checkboxTerms() {
    window.Get("layout/agree_terms/btn_agree/icon/on").SetActive(isCheckedTerms);
    window.Get("layout/agree_terms/btn_agree/icon/off").SetActive(!isCheckedTerms);
}

void Dialog_login::Hide() { window.Close(); }
void Dialog_login::Press_close() { Hide(); }

void Dialog_login::Press_exit() {
    Dialog_notice::Ask(json::strUI(text::quit), json::strUI(text::quitQuestion), states::Quit, "DIALOG_QUIT");
}

// Tells the player why a sign-in failed and takes down the busy overlay. A listed code such as
// 30001 has its own title and text. Any other code, or none at all, gets the general text with the
// code put in place of ##.
void Dialog_login::CheckErrorCode(const engine::OrderedMap<std::string>& userInfo) {
    static const engine::OrderedMap<std::pair<TextId, TextId>> texts{
        {"10008", {text::signInFailed, text::signInFailedDesc}},
        {"30000", {text::signInNotPossible, text::signInNotPossibleDesc}},
        {"30001", {text::signInExpired, text::signInExpiredDesc}}};
    const std::string* told = userInfo.Find("ERROR_CODE");
    const std::string code = told ? *told : "";
    tool::tshow("!*** DIROZ LOGIN FAIL : " + code);
    const std::pair<TextId, TextId>* ids = texts.Find(code);
    const std::string title = json::strUI(ids ? ids->first : text::error);
    const std::string text =
        ids ? json::strUI(ids->second) : Filled(json::strUI(text::accountCannotBeUsed), {{"##", code}});
    Dialog_notice::Ask(title, text, nullptr, "DIALOG_MESSAGE");
    Waiting::Hide();
}

void Dialog_login::Press_checkAgreePrivacy() {
    isCheckedPrivacy = !isCheckedPrivacy;
    SetUI_checkboxPrivacy();
}

void Dialog_login::Press_checkAgreeTerms() {
    isCheckedTerms = !isCheckedTerms;
    SetUI_checkboxTerms();
}

// Asks for the missing consent as a side effect. SignInIfAgreed stops at the first check that
// fails, so with both boxes empty the player is asked about privacy alone.
bool Dialog_login::Check_privacy() {
    if (!isCheckedPrivacy) askForConsent(text::agreeToPrivacy);
    return isCheckedPrivacy;
}

bool Dialog_login::Check_terms() {
    if (!isCheckedTerms) askForConsent(text::agreeToTerms);
    return isCheckedTerms;
}

void Dialog_login::Press_guest() {
    tool::tshow("*** PRESS GUEST");
    SignInIfAgreed(Set_SignIn_guest);
}

void Dialog_login::Press_google() {
    tool::tshow("*** PRESS GOOGLE");
    SignInIfAgreed(Set_signIn_google);
}

void Dialog_login::Press_apple() {
    tool::tshow("*** PRESS APPLE");
    SignInIfAgreed(Set_signIn_apple);
}

void Dialog_login::SignInIfAgreed(engine::Task<> (*signIn)()) {
    // The overlay is looked at first, so a press during a running sign-in is dropped without a
    // message. Once shown, the overlay stays up when this method returns, and the later steps take
    // it down.
    if (Waiting::isWaiting || !Check_privacy() || !Check_terms()) return;
    Waiting::Show();
    signIn().Detach();
}

// --- Signing in

engine::Task<> Dialog_login::Set_SignIn_auto() {
    tool::tshow("*** AUTO SIGN IN BEGIN.");
    // With a sign-in present the form is never laid out here; otherwise ShowManual shows it and
    // hides the overlay.
    if (firebase::isSigned()) {
        Waiting::Show();
        co_await firebase::SignIn_auto();
    } else {
        ShowManual();
    }
}

void Dialog_login::ShowManual() {
    SetUI();
    tool::ShowLayout(window.Root(), "");
    Waiting::Hide();
    tool::tshow("*** LOGIN MANUAL");
}

engine::Task<> Dialog_login::Set_SignIn_guest() {
    tool::tshow("*** GUEST SIGN IN BEGIN.");
    // With the window closed, Show has not set the origin for this sign-in. It is set here,
    // because Set_signIn_complete reads it to choose the way on.
    if (!window.IsOpen()) {
        from = "title";
        shouldShowPrologAfterSignIn = true;
    }
    co_await firebase::SignIn_guest();
}

engine::Task<> Dialog_login::Set_signIn_google() {
    // At the title the player signs in to an account; elsewhere the present one is linked to it.
    // Only the chosen call is made.
    auto attempt = from == "title" ? firebase::SignIn_google() : firebase::Link_google();
    co_await attempt;
}

engine::Task<> Dialog_login::Set_signIn_apple() {
    auto attempt = from == "title" ? firebase::SignIn_apple() : firebase::Link_apple();
    co_await attempt;
}

bool Dialog_login::Consume_shouldShowPrologAfterSignIn() {
    // Read and cleared in one step, so that one guest sign-in brings the prologue at most once.
    return std::exchange(shouldShowPrologAfterSignIn, false);
}

// --- After signing in

engine::Task<bool> Dialog_login::Process_diroz() {
    tool::tshow("PROCESS DIROZ");
    const bool mayPlay = co_await System_checker::Init();
    if (!mayPlay) {
        Title::Show_bare();
        Waiting::Hide();
        co_return false;
    }
    bool isWelcome = false;
    try {
        isWelcome = co_await Set_signIn_complete();
    } catch (...) {
        // Half signed in: the player is told, rather than left before the busy overlay.
        engine::Errors::Report("the end of the sign-in", std::current_exception());
        ServerResult_handler::Handle(ServerResult::Error);
    }
    // After a success Set_signIn_complete has closed the window already. This call is for a
    // refusal or an exception.
    Hide();
    co_return isWelcome;
}

engine::Task<bool> Dialog_login::Set_signIn_complete() {
    tool::tshow("**** SIGN IN COMPLETE");
    // Comes first, since a refused account must not reach the nickname, the save or the wallet.
    const bool isWelcome = co_await SetStatus();
    if (!isWelcome) co_return false;
    co_await Check_nickname_initialized();
    co_await engine::NextFrame();
    co_await userData::Save_info_account();
    co_await engine::NextFrame();
    // The wallet is loaded before the game moves on, so that the title's next step and the lobby
    // both find the balances of the new account.
    co_await LoadWallet();
    if (from == "title") {
        tool::tshow("SET SIGN IN COMPLETE from TITLE");
        co_await states::Set_logined();
    } else {
        tool::tshow("SET SIGN IN COMPLETE from SETTING");
        Setting_account::RefreshUI();
        Lobby_account::SetUI();
        // In a restore the guest's save is still in memory: the map would fill the new wallet by its clock.
        if (states::gameDataStatus() == GameDataStatus::Loaded) Lobby::Press_menu("map");
    }
    Hide();
    // At the first sign-in of a run the player's data is still loading; the overlay stays for it.
    if (states::gameDataStatus() == GameDataStatus::Loaded) Waiting::Hide();
    anal::Track_end_login_server();
    co_return true;
}

// Takes over who signed in, and how. False ends the sign-in: the player was told why.
engine::Task<bool> Dialog_login::SetStatus() {
    const auto& user = engine::Auth::CurrentUser();
    // Without a user the sign-in still goes on, and the status stays as it was.
    if (!user) co_return true;
    if (user->isAnonymous) {
        states::Set_signInStatus(SignInStatus::SignedInGuest);
        co_return true;
    }
    // The last provider in the list decides, so an account with several counts as the one at the
    // end. The list must not be empty here, as back() needs an entry.
    const std::string provider = user->providers.back().id;
    tool::tshow("+++++++++++++++ provider : " + provider);
    const bool isGoogle = provider.find("google") != std::string::npos;
    // The id is searched for a part of its text: "google.com" and "apple.com" match, while
    // "password" leads to a sign-out.
    if (!isGoogle && provider.find("apple") == std::string::npos) {
        states::Set_signInStatus(SignInStatus::Unknown);
        firebase::SignOut();
        co_return false;
    }
    // Set before the session is registered, and put back to Unsigned below if that fails.
    states::Set_signInStatus(isGoogle ? SignInStatus::SignedInGoogle : SignInStatus::SignedInApple);
    const auto session = co_await firebase_store_accountDuplicate::RegisterDuplicateLoginListener();
    tool::tshow("ACCOUNT DUPLICATE STATUS : " + sessionNames.at(static_cast<size_t>(session)));
    // Only Error stops the sign-in. The other results, DuplicateDetected among them, let it go on.
    if (session != AccountDuplicateStatus::Error) co_return true;
    Dialog_system::Show_error("");  // the next start tries again
    states::Set_signInStatus(SignInStatus::Unsigned);
    co_return false;
}

engine::Task<> Dialog_login::LoadWallet() {
    co_await Resource::GetAll_fromServer();
    co_await engine::NextFrame();
    co_await Resource::GetAllCS_fromServer();
    co_await engine::NextFrame();
    co_await iap::Check_purchase_permanentItems();
    co_await engine::NextFrame();
    // Drawn last, when both balances and the permanent purchases have been fetched.
    co_await Resource::SetUI_all();
}

engine::Task<> Dialog_login::Check_nickname_initialized() {
    auto answer = co_await firebase_store_nickname::CheckUserNicknameDocumentExists();
    // The answer is replaced by that of the name itself, so the branches below judge whichever
    // request came last. NoData and KeyNotFound both mean that there is no name yet.
    if (answer.result == ServerResult::Success) answer = co_await firebase_store_nickname::Get();
    if (answer.result == ServerResult::NoData || answer.result == ServerResult::KeyNotFound) {
        // Detached, so that the sign-in doesn't wait until the new name is stored.
        firebase_store_nickname::SetNew().Detach();
    } else if (answer.result == ServerResult::Fail) {
        // For this run only: the stored name must not be written over.
        firebase::nickname = firebase_store_nickname::DefaultName();
        engine::Log::Error("nickname error: " + answer.message);
    }
}

}  // namespace orvanthal
