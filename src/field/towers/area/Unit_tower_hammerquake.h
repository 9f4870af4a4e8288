#pragma once

#include "platform/tasks/Task.h"
#include "towers/TimedTower.h"

namespace orvanthal {

// The hammer swings after each cool-down, whether anybody is near or not. When it comes down, all around it
// are hurt and stunned, even those that nothing else stuns.
class Unit_tower_hammerquake final : public TimedTower {
public:
    Unit_tower_hammerquake() : TimedTower(Stun::Everything) {}

private:
    bool Attack() override;
    engine::Task<> Swing();
    void Quake();

    bool isAttackScheduled = false;
};

}  // namespace orvanthal
