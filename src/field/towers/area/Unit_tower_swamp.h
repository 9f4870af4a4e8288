#pragma once

#include "towers/TowerBehaviour.h"
#include "towers/area/Unit_tower_swamp_collider_collector.h"

namespace orvanthal {

// A swamp hurts nobody. It slows those who wade through it, stunned or not.
class Unit_tower_swamp final : public TowerBehaviour {
private:
    void Set_up() override { GetNode().Get("col_slow").Add<Unit_tower_swamp_collider_collector>(*unit); }
};

using Unit_tower_smallSwamp = Unit_tower_swamp;

}  // namespace orvanthal
