#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// What the servers' rules say about playing: maintenance, everybody out, a ban. Asked after the sign-in and
// then again and again by the game clock. Testers on the white list pass.
class System_checker {
public:
    static engine::Task<bool> Init();  // whether the sign-in may go on
    // Read the switch anew; true while it is on, and the player is told.
    static engine::Task<bool> Check_breaktime();
    static engine::Task<bool> Check_userkick();
    static bool IsBreaktime();
    static bool IsKickUserAll();
    static engine::Task<bool> Check_notice();  // shows or hides the lobby's notice button

    static engine::Task<> Check_userBan();  // reads at most once in ten minutes
    static engine::Task<> Process_checkUserBan();
    static void Forget_userBan();  // the last look was for another player

    static void Check_internet();
    static void Check_conditionShop();

    // What the lobby does then, handed down by lobby/CoreToScreens.cpp.
    static inline void (*onNotice)(bool isThereOne) = [](bool) {};
    static inline void (*onCheck_offers)() = [] {};

private:
    static bool IsWhiteUser();
    static engine::Task<bool> Check(bool& flag, const char* key);
    static bool Passes(bool& flag);

public:
    // --- Nothing in the game calls these. ---
    static void Check_upload_playdata();
};

}  // namespace orvanthal
