#pragma once

#include "backend/ServerResult.h"

namespace orvanthal {

// Turns a failed call into the end of the run: the system error is shown and nothing is saved or uploaded
// any more, so that a half-done change never reaches the player's copies.
class ServerResult_handler {
public:
    static bool IsFailOrError(ServerResult result);
    static ServerResult Handle(ServerResult result);  // returns what it was given
};

}  // namespace orvanthal
