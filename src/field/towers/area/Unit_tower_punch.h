#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// A glove on a spring, which swings once around, hits all who stand near and knocks them away.
class Unit_tower_punch final : public TimedTower {
private:
    void Set_up() override;
    bool Attack() override;

    engine::Ref<engine::Collider> area;
};

}  // namespace orvanthal
