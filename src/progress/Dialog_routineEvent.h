#pragma once

namespace orvanthal {

// The event of the season.
class Dialog_routineEvent {
public:
    static void Hide() {}
};

}  // namespace orvanthal
