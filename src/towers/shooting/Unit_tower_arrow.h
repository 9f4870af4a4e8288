#pragma once

#include <optional>

#include "towers/AimingTower.h"

namespace orvanthal {

// The bow tower. It turns to its target, and all its arrows fly at the target that it has at the moment.
// Stuns don't bother it.
class Unit_tower_arrow final : public AimingTower {
public:
    Unit_tower_arrow() : AimingTower(Stun::Nothing) {}

    // Where its arrows fly: to the target, or to where that fell to another tower. None: they vanish.
    std::optional<engine::Vec2> Aim();
    void Hit();

private:
    void Set_up() override;
    bool Attack() override;
    void Search_target() override;
    void Make_bullet(Enemy& target) override;
    void Rotate() override;

    engine::Ref<engine::Node> trPivot;
    std::optional<engine::Vec2> lastSeen;
};

}  // namespace orvanthal
