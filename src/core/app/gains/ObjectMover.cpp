#include "app/gains/ObjectMover.h"

#include "platform/time/Clock.h"

namespace orvanthal {

void ObjectMover::Init(engine::Vec2 start, engine::Vec2 end) { Move(start, end).Detach(); }

engine::Task<> ObjectMover::Move(engine::Vec2 pos_start, engine::Vec2 pos_end) {
    constexpr float secondsPerUnit = 0.09f;
    const float duration = secondsPerUnit * pos_start.Distance(pos_end);
    for (float elapsed = 0; elapsed < duration; elapsed += engine::Clock::Delta()) {
        const float t = elapsed / duration;
        GetNode().SetWorldPosition(pos_start + (pos_end - pos_start) * (t * t * (3 - 2 * t)));
        co_await NextFrame();
    }
    Cancel();
}

}  // namespace orvanthal
