#include "platform/hosted/Project.h"

#include <algorithm>

#include "platform/settings/Settings.h"

namespace engine {

bool Project::IsHosted() { return !Id().empty(); }
std::string Project::Id() { return Settings::Text("firebase_project"); }
bool Project::IsIdPossible() {
    return std::ranges::all_of(Id(), [](char letter) {
        const bool isPlain = (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9');
        return isPlain || letter == '-' || letter == '.' || letter == ':';
    });
}

std::string Project::WebKey() { return Settings::Text("firebase_web_key"); }
std::string Project::DocumentsAddress() { return Settings::Text("firebase_documents_address"); }
std::string Project::IdentityAddress() { return Settings::Text("firebase_identity_address"); }
std::string Project::TokenAddress() { return Settings::Text("firebase_token_address"); }

}  // namespace engine
