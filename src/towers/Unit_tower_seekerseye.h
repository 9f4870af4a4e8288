#pragma once

#include <vector>

#include "battle/units/Unit.h"

namespace orvanthal {

// The tower that shows cloaked enemies.
class Unit_tower_seekerseye final : public engine::Component {
public:
    float range() const { return GetNode().Get<Unit>().stats->range(); }

    std::vector<engine::Ref<Enemy>> enemies_targeted;  // they list themselves while they are in range
};

}  // namespace orvanthal
