/*
 * Signs in through Apple's web page and turns the page's events into one result that SignIn waits
 * for. SignIn sets up the request and opens the page; OnCallback settles the answer on an error or
 * a closed page, or passes the app's own address to OnWebViewMessage, which uses the token and
 * settles it then. The fields belong to the latest request, so code that outlives a wait works
 * with local copies.
 */
#include "account/signin/firebase_auth_apple.h"

#include <stdexcept>

#include "account/signin/SocialAccount.h"
#include "account/signin/firebase_link.h"
#include "app/windows/Waiting.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "platform/base/Log.h"
#include "platform/codec/UrlText.h"
#include "platform/random/SecureRandom.h"
#include "platform/settings/Settings.h"

namespace orvanthal {
namespace {

const std::string appScheme = "orvanthal";

// The redirect address is escaped because it is itself a value in the query. The state is appended
// as it is, which holds for the hexadecimal digits that SignIn makes.
std::string authorizationAddress(const std::string& state) {
    using engine::Settings;
    return "https://" + Settings::Text("apple_sign_in_host") +
           "/auth/authorize?client_id=" + Settings::Text("apple_services_id") +
           "&redirect_uri=" + engine::UrlText::Escaped(Settings::Text("functions_address") + "/appleAuth") +
           "&response_type=code&response_mode=form_post&scope=name%20email&state=" + state;
}

}  // namespace

engine::Task<ServerResult> firebase_auth_apple::SignIn(std::string mode) {
    // Copies of an Answer share one outcome: what is set through the copy in signInTcs wakes the
    // wait on this local one, even if the component is destroyed in between.
    const engine::Answer<ServerResult> outcome;
    signInTcs = outcome;
    result_type = mode;
    // A new state for each request, set before the page opens because the address contains it.
    state = engine::SecureRandom::HexDigits(32);
    isReceivedScheme = false;
    OpenPage();
    const ServerResult result = co_await outcome;  // this component may be gone afterwards
    if (result == ServerResult::SkipSending) Waiting::Hide();
    // A restore gets the bare result, since firebase_link has its own way on after a failure.
    co_return mode == "restore" ? result : ServerResult_handler::Handle(result);
}

void firebase_auth_apple::OpenPage() {
    const engine::WebView::Options options{
        .clearsCookies = true, .clearsCache = true, .isFullScreen = true, .schemes = {appScheme}};
    engine::WebView::Open(
        authorizationAddress(state), options,
        [self = engine::Ref<firebase_auth_apple>(this)](const engine::WebView::Event& event) {
            // The page can outlast the component; its events are then dropped.
            if (self) self->OnCallback(event);
        });
}

void firebase_auth_apple::OnCallback(const engine::WebView::Event& event) {
    using Kind = engine::WebView::Event::Kind;
    const bool isFailed = !event.error.empty();
    if (isFailed) engine::Log::Warning("the Apple page: " + event.error);
    // Once the app's address has arrived, the token decides the result, and a later Closed event
    // must not report a cancelled sign-in.
    if (isReceivedScheme) return;
    const engine::Answer<ServerResult> outcome = signInTcs;
    if (event.kind == Kind::Opened && isFailed) outcome.Set(ServerResult::Error);
    // A page closed without an error was closed by the player, hence SkipSending.
    if (event.kind == Kind::Closed) outcome.Set(isFailed ? ServerResult::Error : ServerResult::SkipSending);
    if (event.kind == Kind::CustomScheme && !isFailed && event.data.starts_with(appScheme + "://")) {
        // Set before Close, so that the Closed event this may cause is already ignored.
        isReceivedScheme = true;
        engine::WebView::Close();
        OnWebViewMessage(event.data).Detach();
    }
}

engine::Task<> firebase_auth_apple::OnWebViewMessage(std::string message) {
    // Taken before the wait, because FirebaseSignIn destroys the component and signInTcs with it.
    const engine::Answer<ServerResult> outcome = signInTcs;
    ServerResult result = ServerResult::Error;
    try {
        // The cloud function promises the token only, so an answer without a state counts.
        if (engine::UrlText::QueryValue(message, "state").value_or(state) != state)
            throw std::runtime_error("the answer belongs to another request");
        const std::string idToken = engine::UrlText::QueryValue(message, "appleIdToken").value_or("");
        // The page was opened without a nonce and hands over no authorization code, so both stay
        // empty.
        auto use = result_type == "link" ? firebase_link::LinkWithSocial(idToken, "apple", "", "")
                                         : FirebaseSignIn(idToken);
        result = co_await use;
    } catch (...) {
        CloudCall::LogFailure("APPLE WEBVIEW MESSAGE FAIL : ");
    }
    // Runs after success and failure alike; without it SignIn would wait forever. After a throw
    // the result is still Error.
    outcome.Set(result);
}

engine::Task<ServerResult> firebase_auth_apple::FirebaseSignIn(std::string idToken) {
    // The mode is read before the wait, and afterwards the component is touched only if this
    // reference still holds.
    const engine::Ref<firebase_auth_apple> self = this;
    const engine::AuthCredential credential = SocialAccount::Apple(idToken);
    const ServerResult result = co_await SocialAccount::Use(credential, result_type);
    if (self) self->Destroy();
    co_return result;
}

}  // namespace orvanthal
