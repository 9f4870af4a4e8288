#include "battle/map/Minimap_tracker.h"

#include "battle/map/Minimap.h"
#include "platform/time/Clock.h"

namespace orvanthal {

// Once for each picture is enough: only the first step of a frame has real time.
void Minimap_tracker::update() {
    if (!Minimap::isActive || !engine::Clock::IsSeen() || !Minimap::tr().IsActive()) return;
    Minimap::UpdateEnemies();
    Minimap::UpdateCameraView();
}

}  // namespace orvanthal
