#include "battle/fx/SpriteRed.h"

#include "platform/time/Clock.h"

namespace orvanthal {

SpriteRed::SpriteRed() : hitAt(engine::Clock::RealNow()) { tint = {10, 0, 0, 1}; }

// A frame may have several steps, and all of them pass at the same real time.
void SpriteRed::update() {
    if (engine::Clock::RealNow() > hitAt) Destroy();
}

}  // namespace orvanthal
