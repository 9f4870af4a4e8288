#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The shuriken storm never aims. After every cool-down it throws a star to either side, along its turning
// pin.
class Unit_tower_shuriken_storm final : public TimedTower {
public:
    using TowerBehaviour::Attackable;

    // False for an enemy that it can't hurt. A star's second to fourth hit count half.
    bool Hit(Enemy& enemy, int hitCount);

private:
    void Set_up() override;
    void Spin() override;
    bool Attack() override;
    void Throw(engine::Vec2 direction);

    engine::Ref<engine::Node> trShoot;
    engine::Ref<engine::Node> trPivot;
    engine::Ref<engine::Node> trPivot_shadow;
};

}  // namespace orvanthal
