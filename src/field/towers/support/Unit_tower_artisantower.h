#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The artisan works for a while, then packs up and leaves the player one more removal of a tower.
class Unit_tower_artisantower final : public TimedTower {
public:
    Unit_tower_artisantower() : TimedTower(Stun::Nothing) {}

private:
    float CoolDown() override { return stats().cool_produce(); }
    bool Attack() override;
    void IncreaseDestroyCount();
};

}  // namespace orvanthal
