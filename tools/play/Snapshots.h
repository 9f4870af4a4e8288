#pragma once

#include <sys/types.h>

#include <functional>
#include <map>
#include <string>

// Pictures of a played game. Each is drawn by a copy of the game's process, for it takes longer than all that
// the player does in between: meanwhile the game goes on.
class Snapshots {
public:
    // `draw` throws when the picture is not as it should be. That is told at once, with the step it belongs
    // to.
    static void Take(const std::function<void()>& draw);
    // Waits for the last one, and tells whether all were good.
    static bool Finish();

    static inline std::string step;  // that is being done, as messages begin

private:
    static void AwaitOne();

    static inline std::map<pid_t, std::string> atWork;  // and their steps
    static inline bool areGood = true;
};
