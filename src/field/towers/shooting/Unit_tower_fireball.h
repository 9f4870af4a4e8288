#pragma once

#include "towers/AimingTower.h"

namespace orvanthal {

// The fireball tower throws a fan of slow balls towards the nearest enemy, which burn all that they pass.
class Unit_tower_fireball final : public AimingTower {
public:
    void Hit(const engine::Collider& ball);  // all that it touches

private:
    void Set_up() override;
    void Make_bullet(Enemy& target) override;
};

}  // namespace orvanthal
