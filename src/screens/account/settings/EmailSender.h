#pragma once

#include <string>
#include <string_view>

#include "data/texts/text.h"

namespace orvanthal {

// Begins a letter to the support staff in the device's mail app, with all they need to find the player.
class EmailSender {
public:
    struct Topic {
        std::string_view key;
        TextId name;
    };
    static constexpr Topic topics[] = {
        {"account", text::account}, {"purchase", text::topicPurchase}, {"suggestion", text::topicSuggestion},
        {"bug", text::topicBug},    {"user", text::topicPlayer},       {"etc", text::topicOther}};

    static void Send(std::string_view topicKey);  // an unknown key keeps the last subject
    static std::string EscapeURL(std::string_view words);

    // Subject and body of the last letter.
    static inline std::string fixedTitle;
    static inline std::string fixedContent;
};

}  // namespace orvanthal
