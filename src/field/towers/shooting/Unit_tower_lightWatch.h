#pragma once

#include "towers/AimingTower.h"

namespace orvanthal {

// The lighthouse sends a beam through the nearest enemy, as far as its range goes.
class Unit_tower_lightWatch final : public AimingTower {
public:
    Targets::List Lit_by(const engine::Collider& beam) const;

private:
    void Set_up() override { Aim_from("sprite/pos_shoot", GetNode()); }
    void Make_bullet(Enemy& target) override;
};

}  // namespace orvanthal
