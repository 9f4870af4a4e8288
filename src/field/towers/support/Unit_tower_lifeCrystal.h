#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The life crystal sends orbs to the bar of the tower points, each with some experience for the next point.
class Unit_tower_lifeCrystal final : public TimedTower {
public:
    Unit_tower_lifeCrystal() : TimedTower(Stun::Everything) {}

    float produce_life() const;

private:
    void Set_up() override;
    float CoolDown() override { return stats().cool_produce(); }
    bool Attack() override;

    engine::Ref<engine::Node> trShoot;
};

}  // namespace orvanthal
