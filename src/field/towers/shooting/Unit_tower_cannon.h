#pragma once

#include <string_view>

#include "towers/AimingTower.h"

namespace orvanthal {

// The cannon lobs a ball at the spot where the nearest enemy stands. The blast weakens towards its rim.
class Unit_tower_cannon : public AimingTower {
public:
    virtual void Hit_splash(engine::Vec2 center);

protected:
    void Set_up() override { Aim_from("sprite/pos_shoot", *unit->trCenter); }
    void Make_bullet(Enemy& target) override;
    void Lob(std::string_view ballTemplate, float size, engine::Vec2 muzzle, const Enemy& target);
};

}  // namespace orvanthal
