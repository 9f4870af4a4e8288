/*
 * Fills the account part of the settings window and wires its buttons. RefreshUI asks Auth who is
 * signed in, picks the guest or the linked texts, hides what a battle or the device rules out, and
 * ends with Setting::SetUI() for the rest of the window. The nodes are looked up below
 * Setting::trContent() each time, so nothing is kept here between calls. Sign-in and deletion are
 * left to dialogs of their own.
 */
#include "account/settings/Setting_account.h"

#include <string>

#include "account/login/Dialog_login.h"
#include "account/login/Dialog_withdrawal.h"
#include "account/settings/Dialog_support.h"
#include "account/settings/Setting.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "data/json.h"
#include "platform/accounts/AccountChooser.h"
#include "platform/auth/Auth.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

engine::Node& trAccount() { return Setting::trContent().Get("account"); }

void setText(const char* path, const std::string& text) { trAccount().Get<engine::Text>(path).SetText(text); }

}  // namespace

void Setting_account::Pre() {
    trAccount().Get<engine::Button>("login/unsigned/btn_signIn").OnPress(Press_account);
    trAccount().Get<engine::Button>("login/signed/btn_signOut").OnPress(Press_withdrawal);
    trAccount().Get<engine::Button>("btns_agree/btn_privacy").OnPress(Press_privacy);
    trAccount().Get<engine::Button>("btns_agree/btn_terms").OnPress(Press_terms);
    // Players choose how their account is called.
    trAccount().Get<engine::Text>("login/desc/bg/t").SetHasMarks(false);
}

void Setting_account::Press_account() { Dialog_login::Show("setting").Detach(); }

void Setting_account::Press_withdrawal() {
    // Dialog_withdrawal::Show is passed on, not called: the question comes first.
    Dialog_notice::Ask(json::strUI(text::deleteAccount), json::strUI(text::areYouSure),
                       Dialog_withdrawal::Show, "submit_withdrawal");
}

void Setting_account::Press_sendEmail() { Dialog_support::Show(); }
void Setting_account::Restart() { states::Quit(); }
void Setting_account::Press_privacy() { tool::Open_url("url_privacy"); }
void Setting_account::Press_terms() { tool::Open_url("url_term"); }

void Setting_account::RefreshUI() {
    const auto& user = engine::Auth::CurrentUser();
    // No user at all counts as a guest. SetUI_linked relies on this test, since it reads
    // CurrentUser() without one of its own.
    const bool isLinked = user && !user->isAnonymous;
    isLinked ? SetUI_linked() : SetUI_guest();
    const bool canLink = !isLinked && engine::AccountChooser::IsSupported();
    // Hidden just for a guest on a device without an account chooser, where there is nothing to
    // link.
    trAccount().Get("desc_account").SetActive(isLinked || canLink);
    // A battle must end for the player who began it.
    trAccount().Get("login/unsigned").SetActive(canLink && !states::isIngamePlay);
    // Guests see this block too, with the words for deleting a guest account.
    trAccount().Get("login/signed").SetActive(!states::isIngamePlay);
    SetUI_agreement();
    // SetUI doesn't call RefreshUI back, so this can't go round in circles.
    Setting::SetUI();
}

void Setting_account::SetUI_guest() {
    trAccount().Get("login/desc/bg/icon").SetActive(false);
    setText("login/signed/btn_signOut/t", json::strUI(text::deleteGuestAccount));
    // Put together from single words, giving something like "Sign in: Apple, Google".
    setText("login/unsigned/btn_signIn/t", json::strUI(text::signIn) + separators::Colon() +
                                               json::strUI(text::apple) + separators::Comma() +
                                               json::strUI(text::google));
    setText("login/desc/bg/t", Filled(json::strUI(text::signedInAs), {{"{type}", json::strUI(text::guest)}}));
    setText("desc_account/t", json::strUI(text::playingAsGuest));
}

void Setting_account::SetUI_linked() {
    const auto& providers = engine::Auth::CurrentUser()->providers;
    // The last provider in the list decides. An id such as "google.com" makes it Google; any other
    // id, or an empty list, falls to Apple.
    const bool isGoogle = !providers.empty() && providers.back().id.find("google") != std::string::npos;
    const std::string& provider = json::strUI(isGoogle ? text::google : text::apple);
    const std::string name = userData::displayName_firebase();
    trAccount().Get("login/desc/bg/icon").SetActive(true);
    trAccount()
        .Get<engine::Image>("login/desc/bg/icon")
        .SetPicture(isGoogle ? "ui/icon_google" : "ui/icon_apple");
    setText("login/signed/btn_signOut/t", json::strUI(text::deleteLinkedAccount));
    // An empty name gives way to the sentence with the provider filled in for {account_type}.
    setText("login/desc/bg/t",
            name.empty() ? Filled(json::strUI(text::signedInWith), {{"{account_type}", provider}}) : name);
    setText("desc_account/t", json::strUI(text::progressKeptInAccount));
}

void Setting_account::SetUI_agreement() {
    setText("desc_privacy/t_title", json::strUI(text::termsAndPrivacy));
    setText("btns_agree/btn_privacy/t", json::strUI(text::privacyPolicy));
    setText("btns_agree/btn_terms/t", json::strUI(text::termsOfService));
    setText("agreement/t",
            json::strUI(text::joined) + separators::Colon() + tool::MakeLocalizedDate(userData::date_join()));
}

}  // namespace orvanthal
