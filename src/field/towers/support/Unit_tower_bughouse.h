#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The bug house calls feeble worms to where enemies come from: easy kills for tower points.
class Unit_tower_bughouse final : public TimedTower {
public:
    Unit_tower_bughouse() : TimedTower(Stun::Everything) {}

private:
    void Set_up() override { Load_shootSound("bug_call"); }
    float CoolDown() override { return stats().cool_spawn(); }
    bool Attack() override;
    void Spawn_bug();
};

}  // namespace orvanthal
