/*
 * Turns a topic key into a mailto address with subject and body filled in. Send looks up the topic
 * for the subject and lets letterBody collect the player's facts. Both texts stay in static fields
 * until the next letter overwrites them.
 */
#include "account/settings/EmailSender.h"

#include <utility>

#include "app/config/configs.h"
#include "app/tool/v.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/codec/UrlText.h"
#include "platform/device/Device.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

std::string letterBody() {
    const std::pair<TextId, std::string> facts[] = {{text::userId, firebase::uid()},
                                                    {text::mailDevice, engine::Device::Model()},
                                                    {text::mailSystem, engine::Device::System()},
                                                    {text::nickname, firebase::nickname},
                                                    {text::mailSignIn, userData::providerId_firebase()},
                                                    {text::version, v::strAppVersion()},
                                                    {text::language, userData::language()}};
    // Gives one "label: fact" line per entry, between the request to write below and the game's
    // name; the line breaks at the end leave room.
    std::string body = json::strUI(text::writeBelowTheseLines) + ".\n";
    for (const auto& [label, fact] : facts) body += json::strUI(label) + ": " + fact + "\n";
    return body + json::strUI(text::gameName) + "\n\n\n";
}

}  // namespace

void EmailSender::Send(std::string_view topicKey) {
    for (const Topic& topic : topics) {
        if (topic.key != topicKey) continue;
        fixedTitle = "[" + json::strUI(text::inquiry) + ": " + json::strUI(topic.name) + "] " +
                     json::strUI(text::gameName);
    }
    fixedContent = letterBody();
    // Each text is escaped on its own: a raw "&" in a nickname would otherwise end the body early,
    // while the "&" before body must stay as it is.
    engine::Device::OpenAddress("mailto:" + configs::URL_EMAIL + "?subject=" + EscapeURL(fixedTitle) +
                                "&body=" + EscapeURL(fixedContent));
}

// Mail apps don't read "+" as a blank.
std::string EmailSender::EscapeURL(std::string_view words) { return engine::UrlText::Escaped(words); }

}  // namespace orvanthal
