#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "platform/documents/Documents.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// What all calls to the cloud documents have in common: test builds keep apart from the live game, a player's
// documents are named by the user id, and every call is counted with the player.
class CloudCall {
public:
    static std::string Collection(const std::string& liveName);  // "ban" is "ban_test" in a test build
    // The console names its server instead: "test", or anything else for the live one.
    static std::string Collection(const std::string& liveName, std::string_view serverType);

    // The signed-in player's document, for a call that is counted now. Nothing when nobody is signed in.
    static std::optional<engine::DocumentPath> Begin(const std::string& collection);
    static void Count();

    // For a step that may be repeated: tries it up to three times, a second apart, until it says true. False
    // when it never did.
    using Step = std::function<engine::Task<bool>()>;
    static engine::Task<bool> Insist(const Step& step);
    // The same for a call that throws when it fails; each failure is logged behind that text.
    using Call = std::function<engine::Task<>()>;
    static engine::Task<bool> Insist(std::string failure, Call call);

    // A field in words; empty for lists, maps and times.
    static std::string Text(const engine::Value& value);
    // For a catch block: logs what was thrown behind the words, and returns it.
    static std::string LogFailure(std::string_view words);
};

}  // namespace orvanthal
