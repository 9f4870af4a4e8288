#pragma once

#include "platform/tasks/Task.h"
#include "towers/AimingTower.h"

namespace orvanthal {

// The arrow rain marks the spot where the nearest enemy stands. A second later its arrows come down all
// around it, whoever is there by then.
class Unit_tower_arrowrain final : public AimingTower {
public:
    void Hit(const engine::Collider& strike);  // all that stand under it

private:
    void Set_up() override { Aim_from("sprite/pos_shoot", *unit->trCenter); }
    void Make_bullet(Enemy& target) override;
    engine::Task<> Volley(engine::Vec2 center);
    void Drop_arrow(engine::Vec2 center);
};

}  // namespace orvanthal
