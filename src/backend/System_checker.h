#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// What the servers' rules say about playing: maintenance, everybody out, a ban. Asked after the sign-in and then
// again and again by the game clock.
class System_checker {
public:
    static engine::Task<bool> Init();  // whether the sign-in may go on
    static engine::Task<bool> Check_breaktime();
    static engine::Task<bool> Check_userkick();
    static engine::Task<bool> Check_notice();
    static engine::Task<> Check_userBan();
    static void Check_internet();
    static void Check_conditionShop();
};

}  // namespace orvanthal
