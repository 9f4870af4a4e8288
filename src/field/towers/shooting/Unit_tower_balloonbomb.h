#pragma once

#include <vector>

#include "towers/AimingTower.h"

namespace orvanthal {

class Unit_tower_balloonbomb_bullet;

// The balloon bomb floats a bomb to the spot where the nearest enemy stands. The blast weakens towards its
// rim, and may count double for each enemy in it. Some enemies shoot balloons down.
class Unit_tower_balloonbomb final : public AimingTower {
public:
    using AimingTower::hasFoundTarget;

    Unit_tower_balloonbomb_bullet* First_balloon() const;  // of those in the air, or nullptr
    void Hit_splash(engine::Vec2 center);

private:
    void Set_up() override { Aim_from("sprite/pos_shoot", *unit->trCenter); }
    void Make_bullet(Enemy& target) override;

    std::vector<engine::Ref<Unit_tower_balloonbomb_bullet>> balloons;
};

}  // namespace orvanthal
