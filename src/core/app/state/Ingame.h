#pragma once

#include "app/tool/DateTime.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Leads the session from the sign-in to the end of the run: brings up the lobby, counts the time played, runs
// the resets when a new day begins, answers the back key, and checks after a pause that no other device took
// the account over. Also the speed of the battle.
class Ingame final : public engine::Component {
public:
    engine::Task<> Pre();

    // The account is gone: what is in memory is neither played nor saved any more.
    static void DropPlayer();
    // Another account has signed in: the title comes back, and that player's game is loaded behind it.
    static engine::Task<> ChangePlayer();

    // Closes the window that was opened last.
    static void Press_back();
    static void AskToQuit();

    // What slows or stops the battle for a while keeps a SpeedHold instead.
    static void Set_1x();
    static void Set_2x();
    static void Set_3x();

    void awake() override;
    void update() override;

    static inline bool isCheckingDate = false;
    static inline bool isCheckingSessionValid = false;
    static inline DateTime lastCheckDate = earliestDateTime;  // the last day whose resets ran

private:
    void CountPlayTime();
    static void CheckForDateChange();
    static engine::Task<> RunResets(DateTime today);
    static void renewDay();  // what only the device keeps for the day, where it is another day's
    void OnPaused(bool isPause);
    engine::Task<> OnFocus(bool hasFocus);

    static inline float secondsToResets = 1;  // how long the next try waits
    float timer = 0;                          // real seconds towards the next second of play
    bool isTimer = false;

public:
    // --- Nothing in the game calls these. ---
    static void Set_slow();
    static void Set_pause();
    static void Set_restore();  // back to the speed that the player chose
    static void ResetAndRestart();
};

}  // namespace orvanthal
