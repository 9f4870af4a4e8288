#include "battle/fx/SpriteRed.h"

#include "platform/time/Clock.h"

namespace orvanthal {

// In real time: at a high speed, game time would end it before it was drawn.
void SpriteRed::update() {
    constexpr float flashSeconds = 0.03f;
    shown += engine::Clock::RealDelta();
    if (shown > flashSeconds) Destroy();
}

}  // namespace orvanthal
