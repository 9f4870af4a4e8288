#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// What begins anew each month, week and day. Each reset runs once in its period, and is saved together with
// the stamp that says so: a game that is killed meanwhile has both or neither.
class CycleManager {
public:
    // At the start and after midnight, also in the middle of a battle. An error in one reset is logged, and
    // keeps no other from running.
    static engine::Task<> CheckAll();
    // Whether the last check has left something undone, so that another one has to come.
    static bool IsOwed() { return isOwed; }
    // Whoever sells or gives what the resets fill up or end waits for this first: the wait for the server's
    // time or a slow line may keep the new day from beginning for a while.
    static engine::Task<> UntilBegun();
    static bool IsDayBegun();

private:
    static engine::Task<> Check_monthlyItems();
    static engine::Task<> Check_weeklyItems();
    static engine::Task<> Check_dailyItems();

    static inline bool isOwed = false;
    static inline bool isChecking = false;
    static inline bool isChecking_monthlyItems = false;
    static inline bool isChecking_weeklyItems = false;
    static inline bool isChecking_dailyItems = false;
};

}  // namespace orvanthal
