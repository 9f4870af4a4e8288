#pragma once

#include <functional>
#include <vector>

#include "app/windows/OpenedWindows.h"
#include "backend/ServerResult.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"
#include "player/clock/time.h"

namespace orvanthal {

// Where the run stands: playing, paused, in a battle; which windows are open; how sign-in and loading went.
// Also the two roads that lead into it: from the first picture to the title (Init), and from the sign-in to
// the lobby (Set_logined).
class states {
public:
    static inline bool isPlay = false;        // once the lobby is built; off while the title is back
    static inline bool isPause = false;       // the player left the app for a moment
    static inline bool isIngamePlay = false;  // in a battle
    static inline OpenedWindows openedWindows;
    static inline engine::Ref<orvanthal::time> time;  // the game clock
    static inline int regionId = 0;                   // a RegionCode
    static inline int serverId = 0;

    // --- Statuses (states.cpp). Setting one logs it, and tells the player when the game can't go on with it.
    static SignInStatus signInStatus();
    static void Set_signInStatus(SignInStatus status);
    static GameDataStatus gameDataStatus();
    static void Set_gameDataStatus(GameDataStatus status);
    static inline ResourceDataStatus resourceDataStatus = ResourceDataStatus::NotLoaded;  // only a note

    // Screens that show what the player owns; called after each change of the wallet and each reward.
    static inline std::vector<std::function<void()>> OnChangedResource;
    static void Raise_OnChangedResource();

    static void Quit();

    // --- From the splash to the title (states_boot.cpp).
    static engine::Task<> Init();
    static void Init_sceneObj();
    static void Set_processBar(float f);  // 0 to 1
    static void ApplyOptimalFrameRate();
    static bool Check_appVersion();  // an app that is too old is told so, and false

    // --- From the sign-in to the lobby (states_session.cpp).
    static engine::Task<> Set_logined();
    static engine::Task<bool> Check_session();  // an account that plays elsewhere ends the game, and false
    static engine::Task<> Prepare();
    static void Begin();
    static void Check_region();
};

}  // namespace orvanthal
