#include "battle/fx/SelfMover.h"

#include "platform/time/Clock.h"

namespace orvanthal {

void SelfMover::Init(engine::Vec2 start, engine::Vec2 end, engine::Node& target, float seconds) {
    posStart = start;
    posEnd = end;
    trTarget = target;
    duration = seconds;
    timer = 0;
    isMove = true;
}

void SelfMover::update() {
    if (!isMove) return;
    if (trTarget) posEnd = trTarget->WorldPosition();
    timer += engine::Clock::Delta();
    const float share = timer < duration ? timer / duration : 1;
    const engine::Vec2 position = posStart + (posEnd - posStart) * (share * share);
    GetNode().SetWorldPosition(position);
    if (position.Distance(posEnd) < 0.1f) GetNode().Destroy();
}

}  // namespace orvanthal
