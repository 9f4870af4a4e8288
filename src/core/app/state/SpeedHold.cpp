#include "app/state/SpeedHold.h"

#include <algorithm>

#include "app/state/Timespeed.h"
#include "app/state/states.h"
#include "app/tool/v.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void SpeedHold::Slow() { Begin(Timespeed::slow); }
void SpeedHold::Stop() { Begin(0); }

void SpeedHold::Begin(float most) {
    mostSpeed = most;
    isOfBattle = states::isIngamePlay;
    held = v::trSystem().Get<Timespeed>();
    held->Add(*this);
}

void SpeedHold::End() {
    if (held) held->Remove(*this);
    held = nullptr;
}

float SpeedHold::Limit(float speed) const {
    const bool isOver = isOfBattle && !states::isIngamePlay;
    return isOver ? speed : std::min(speed, mostSpeed);
}

}  // namespace orvanthal
