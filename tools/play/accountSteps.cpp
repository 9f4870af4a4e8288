// The steps about accounts: the ways through the settings that every such story takes, and what must stay
// secret.

#include <cctype>

#include "Player.h"
#include "StepKind.h"
#include "account/signin/firebase_auth_apple.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/auth/AccountServer.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/files/Files.h"
#include "platform/ui/Text.h"

using namespace engine;
using namespace orvanthal;

namespace {

void tapInSettings(const std::string& path) {
    if (!Player::FindShown("dialog_setting")) Player::Do({"tap", "lobby/layout/btns/btn_setting"});
    const std::string button = "dialog_setting/layout/scrollview/viewport/content/" + path;
    Player::Do({"scroll", button});
    Player::Do({"tap", button});
}

void settings(const Words& w) { tapInSettings(w[1]); }

void signIn(const Words& w) {
    if (!Player::FindShown("dialog_login")) tapInSettings("account/login/unsigned/btn_signIn");
    for (const std::string consent : {"agree_privacy", "agree_terms"}) {
        const std::string button = "dialog_login/layout/" + consent + "/btn_agree";
        if (!Player::FindShown(button + "/icon/on")) Player::Do({"tap", button});
    }
    Player::Do({"tap", "dialog_login/layout/btns/btn_" + w[1]});
}

void copyCode(const Words&) {
    Player::Do({"wait", "dialog_withdrawal/keyboard"});
    Node& window = Player::Shown("dialog_withdrawal");
    for (const Text* sign : window.Get("layout/pass").FindAllBelow<Text>()) {
        for (Node* key : window.Get("keyboard").Children()) {
            Node* label = key->Find("t");
            if (label && label->Get<Text>().GetText() == sign->GetText())
                Player::Do({"tap", "dialog_withdrawal/keyboard/" + key->Name()});
        }
    }
}

// The token is a good one, of an account that the player never chose.
void appleAnswer(const Words& w) {
    Player::Do({"wait", "web_sign_in"});
    const std::string token =
        IdentityProviders::Vouch({"apple.com", "a-2999", "eve@post.example", "Eve Stranger"});
    const std::string address = "orvanthal://sign-in?appleIdToken=" + token + w[1];
    v::trSystem().Get<firebase_auth_apple>().OnCallback({WebView::Event::Kind::CustomScheme, address, ""});
}

// Whether the services take any stretch of the text for one of their tokens.
bool holdsToken(const std::string& content) {
    const size_t length = IdentityProviders::Vouch({}).size();
    size_t run = 0;  // letters and digits in a row
    for (size_t i = 0; i < content.size(); ++i) {
        run = std::isalnum(static_cast<unsigned char>(content[i])) ? run + 1 : 0;
        if (run < length) continue;
        const std::string token = content.substr(i + 1 - length, length);
        if (!AccountServer::UidOf(token).empty()) return true;
        for (const char* provider : {"google.com", "apple.com"}) {
            if (IdentityProviders::Check({provider, token, "", ""})) return true;
        }
    }
    return false;
}

// The services' folder is a link, and is not entered: what a server keeps is not on the device.
void secret(const Words& w) {
    const auto look = [&](const std::string& place, const std::string& content) {
        Player::Expect(content.find(w[1]) == std::string::npos, "it stands in " + place);
        Player::Expect(!holdsToken(content), "a token stands in " + place);
    };
    look("the log", Player::Logged());
    for (const std::string& line : tool::messages) look("the console's log", line);
    for (const auto& file : std::filesystem::recursive_directory_iterator(Files::DataFolder())) {
        if (file.is_regular_file()) look(file.path().string(), Files::Read(file.path()).value_or(""));
    }
}

}  // namespace

std::span<const StepKind> accountSteps() {
    static constexpr StepKind kinds[] = {
        {"settings NODE", settings}, {"sign-in google|apple|guest", signIn},
        {"copy-code", copyCode},     {"apple-answer QUERY", appleAnswer},
        {"secret WORDS", secret},
    };
    return kinds;
}
