#pragma once

#include "towers/AimingTower.h"

namespace orvanthal {

// The cannon lobs a ball at the spot where the nearest enemy stands. The blast weakens towards its rim.
class Unit_tower_cannon final : public AimingTower {
public:
    void Hit_splash(engine::Vec2 center);

private:
    void Set_up() override { Aim_from("sprite/pos_shoot", *unit->trCenter); }
    void Make_bullet(Enemy& target) override;
};

}  // namespace orvanthal
