#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// When the device takes no writes: it is full, or its data folder closed or gone. The game goes on with what
// it has in memory. Whoever can't write tells it here, so that the player hears of it once; the message goes
// by itself when all has been written.
class SaveTrouble {
public:
    static void Begin();  // hears of the preferences' trouble from now on
    static void Tell(const std::string& reason);
    // For what can't be done meanwhile: the player hears why, also if the message has been read before.
    static void TellRefusal(const std::string& reason);

private:
    static engine::Task<> TellUntilWritten();

    static inline bool isTelling = false;
};

}  // namespace orvanthal
