#pragma once

namespace orvanthal {

// The quests of the season's event.
class Dialog_routineEvent_quest {
public:
    static void Check_new() {}  // the mark on the lobby's button
};

}  // namespace orvanthal
