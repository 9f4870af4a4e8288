#include "battle/fx/BattleCountdown.h"

#include "app/state/states.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void BattleCountdown::Init(float seconds) {
    duration = seconds;
    isTimer = true;
}

void BattleCountdown::update() {
    if (!states::isIngamePlay || !isTimer) return;
    timer += engine::Clock::Delta();
    if (timer > duration) Stop();
}

void BattleCountdown::Read(const engine::Attributes& attributes) {
    if (attributes.Has("duration")) Init(attributes.Number("duration"));
}

}  // namespace orvanthal
