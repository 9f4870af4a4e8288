#pragma once

#include <optional>
#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// Leave to ask the player for a review, given by the store. It counts for one prompt.
struct ReviewTicket {
    std::string id;
};

// The store's own review prompt inside the game. What the player answers is between them and the store.
class ReviewPrompt {
public:
    static Task<std::optional<ReviewTicket>> Request();  // nothing: not now
    static Task<> Launch(ReviewTicket ticket);
};

}  // namespace engine
