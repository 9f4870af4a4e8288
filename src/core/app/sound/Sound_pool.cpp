#include "app/sound/Sound_pool.h"

#include "app/state/states.h"

namespace orvanthal {

bool Sound_pool::CheckSfx(std::string_view type) {
    const DateTime now = states::time->getNow();
    const DateTime* last = lastPlayed.Find(type);
    // The clock may have been set back since, which must not keep the sound silent until it has caught up.
    if (last && now >= *last && now - *last <= std::chrono::milliseconds(70)) return false;
    lastPlayed.Set(type, now);
    return true;
}

}  // namespace orvanthal
