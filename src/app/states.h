#pragma once

#include <functional>
#include <vector>

#include "app/OpenedWindows.h"
#include "backend/ServerResult.h"
#include "platform/scene/Ref.h"
#include "player/clock/time.h"

namespace orvanthal {

// Where the run stands: playing, paused, in a battle; which windows are open; how sign-in and loading went.
class states {
public:
    static inline bool isPlay = false;        // from the lobby's start on; not while the title is shown
    static inline bool isPause = false;       // the player left the app for a moment
    static inline bool isIngamePlay = false;  // in a battle
    static inline OpenedWindows openedWindows;
    static inline engine::Ref<orvanthal::time> time;  // the game clock
    static inline int regionId = 0;
    static inline int serverId = 0;

    // Setting a status logs it, and tells the player when the game can't go on with it.
    static SignInStatus signInStatus();
    static void Set_signInStatus(SignInStatus status);
    static GameDataStatus gameDataStatus();
    static void Set_gameDataStatus(GameDataStatus status);

    // Screens that show amounts of resources; called after each reward.
    static inline std::vector<std::function<void()>> OnChangedResource;
    static void Raise_OnChangedResource();

    static void Quit();
};

}  // namespace orvanthal
