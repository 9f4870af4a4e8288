#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The bouncy ball tower launches a ball the way it faces after every cool-down, with or without enemies near.
class Unit_tower_superball final : public TimedTower {
private:
    void Set_up() override { trShoot = GetNode().Get("sprite/pos_shoot"); }
    bool Attack() override;

    engine::Ref<engine::Node> trShoot;  // its upper side is the way of the balls
};

}  // namespace orvanthal
