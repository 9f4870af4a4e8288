#include "platform/hosted/Project.h"

#include "platform/settings/Settings.h"

namespace engine {

bool Project::IsHosted() { return !Id().empty(); }
std::string Project::Id() { return Settings::Text("firebase_project"); }
std::string Project::WebKey() { return Settings::Text("firebase_web_key"); }
std::string Project::DocumentsAddress() { return Settings::Text("firebase_documents_address"); }
std::string Project::IdentityAddress() { return Settings::Text("firebase_identity_address"); }
std::string Project::TokenAddress() { return Settings::Text("firebase_token_address"); }

}  // namespace engine
