#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Answer.h"
#include "platform/tasks/Task.h"
#include "platform/web/WebView.h"

namespace orvanthal {

// Signs in with an Apple account on Apple's web page. The page posts its result to our cloud function, which
// sends the browser on to the app's own scheme with the token.
class firebase_auth_apple final : public engine::Component {
public:
    // What the account is wanted for: "sign", "link", "withdrawal" or "restore". SkipSending: the page was
    // closed. After Fail and Error the player has been told, except in a restore, which has its own way on.
    engine::Task<ServerResult> SignIn(std::string mode);

    void OnCallback(const engine::WebView::Event& event);

private:
    void OpenPage();
    engine::Task<> OnWebViewMessage(std::string message);
    engine::Task<ServerResult> FirebaseSignIn(std::string idToken);

    // Of the request in progress.
    std::string result_type;
    std::string state;  // sent with it; an answer that names another one is meant for somebody else
    engine::Answer<ServerResult> signInTcs;
    bool isReceivedScheme = false;
};

}  // namespace orvanthal
