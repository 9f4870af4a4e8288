#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The crossbow never aims. When an enemy is in the strip before it, it shoots a bolt straight ahead, through
// everybody.
class Unit_tower_crossbow final : public TimedTower {
public:
    void Hit(Enemy& enemy);
    bool IsDeflectedBy(const Enemy& enemy) const;

private:
    void Set_up() override;
    bool Attack() override;
    void Shoot();
    void Make_bullet();

    engine::Ref<engine::Collider> strip;
    engine::Ref<engine::Node> trShoot;
    engine::Ref<engine::Node> trArrow;  // its right side is the way of the bolts
    engine::ClipRef clip_string;
};

}  // namespace orvanthal
