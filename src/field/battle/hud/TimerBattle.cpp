#include "battle/hud/TimerBattle.h"

#include "battle/Battle.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void TimerBattle::update() {
    if (!isTimer) return;
    const float before = timer;
    timer += engine::Clock::Delta();
    const bool isNewSecond = before == 0 || static_cast<int>(timer) != static_cast<int>(before);
    if (isNewSecond) Battle::SetUI_record(timer);
}

}  // namespace orvanthal
