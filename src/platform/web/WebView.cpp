#include "platform/web/WebView.h"

#include <memory>
#include <optional>
#include <utility>

#include "platform/accounts/AccountPage.h"
#include "platform/codec/UrlText.h"
#include "platform/hosted/ServiceLine.h"

// The embedded browser knows one page: the provider's web sign-in (…/auth/authorize). A hosted one would send
// the result to the address in `redirect_uri`, which answers with a redirect to the app's own scheme.
namespace engine {
namespace {

using Listener = std::function<void(const WebView::Event&)>;
using Kind = WebView::Event::Kind;

// One opening of the browser.
struct Visit {
    std::optional<AccountPage> page;  // none while it loads
    bool isClosed = false;
};

std::weak_ptr<Visit> openVisit;

Task<> show(std::string address, WebView::Options options, Listener listener) {
    const auto visit = std::make_shared<Visit>();
    openVisit = visit;
    const auto line = co_await ServiceLine::Reach("web");
    if (visit->isClosed) co_return listener({Kind::Closed, "", ""});
    const bool isSignIn = address.find("/auth/authorize?") != std::string::npos && !options.schemes.empty();
    if (line != ServiceLine::Result::Reached || !isSignIn) {
        listener({Kind::Opened, "", isSignIn ? "no connection" : "this page can't be shown"});
        co_return;
    }
    AccountPage& page = visit->page.emplace("apple.com", "services/web_sign_in");
    listener({Kind::Opened, "", ""});
    listener({Kind::PageLoaded, address, ""});
    const AccountChoice choice = co_await page.Choose("");
    if (choice.outcome == AccountChoice::Outcome::Chosen) {
        const std::string result =
            "appleIdToken=" + choice.idToken + "&state=" + UrlText::QueryValue(address, "state").value_or("");
        listener({Kind::CustomScheme, options.schemes.front() + "://sign-in?" + result, ""});
    }
    page.Close();
    const bool isFailed = choice.outcome == AccountChoice::Outcome::Failed;
    listener({Kind::Closed, "", isFailed ? "the page could not be loaded" : ""});
}

}  // namespace

void WebView::Open(const std::string& address, Options options, Listener listener) {
    Close();
    show(address, std::move(options), std::move(listener)).Detach();
}

void WebView::Close() {
    const auto visit = openVisit.lock();
    if (!visit) return;
    visit->isClosed = true;
    if (visit->page) visit->page->Close();
}

}  // namespace engine
