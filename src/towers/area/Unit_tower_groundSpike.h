#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// Spikes in the ground, which wait until somebody walks over them and then strike all who stand there.
class Unit_tower_groundSpike final : public TimedTower {
private:
    void Set_up() override;
    bool Attack() override;

    engine::Ref<engine::Collider> area;
};

}  // namespace orvanthal
