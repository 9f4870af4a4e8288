#pragma once

#include "towers/TimedTower.h"
#include "towers/area/Explosion.h"

namespace orvanthal {

// A mine arms itself once, and blows up when an enemy comes into its range. It hurts only who is within that
// range, however wide its splash is. Broken, it goes off weakly.
class Unit_tower_minimine final : public TimedTower {
public:
    Unit_tower_minimine() : TimedTower(Stun::Nothing) {}

    void ExplosionSelf() override;

private:
    float CoolDown() override { return stats().cool_install(); }
    bool Attack() override;
    Targets::List DetectEnemies() const;
    Explosion Blast(float strength) const;

    bool isArmed = false;
    float secondsToScan = 0;
};

using Unit_tower_miniAirmine = Unit_tower_minimine;  // its row lets it hit only those that fly

}  // namespace orvanthal
