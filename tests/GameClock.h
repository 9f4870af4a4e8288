#pragma once

#include "app/state/states.h"
#include "platform/scene/Scene.h"
#include "platform/time/WorldTime.h"

// Sets the game's clock, which then stands still unless the test runs frames.
inline void setGameClock(orvanthal::DateTime now) {
    engine::WorldTime::FollowFrames();
    engine::WorldTime::Set(now);
    if (!orvanthal::states::time) {
        orvanthal::states::time = engine::Scene::Root().AddChild("clock").Add<orvanthal::time>();
    }
    orvanthal::states::time->Sync_time();
}
