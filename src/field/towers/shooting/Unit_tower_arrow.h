#pragma once

#include <optional>
#include <string_view>

#include "towers/AimingTower.h"

namespace orvanthal {

// The bow tower. It turns to its target, and all its arrows fly at the target that it has at the moment.
// Stuns don't bother it.
class Unit_tower_arrow : public AimingTower {
public:
    Unit_tower_arrow() : Unit_tower_arrow(Stun::Nothing, "new/bullet/0") {}

    // Where its arrows fly: to the target, or to where that fell to another tower. None: they vanish.
    std::optional<engine::Vec2> Aim();
    void Hit();

protected:
    Unit_tower_arrow(Stun stunHolds, std::string_view arrow) : AimingTower(stunHolds), path_bullet(arrow) {}

    void Set_up() override;
    virtual void Strike(Enemy& target);  // what an arrow does when it arrives

private:
    bool Attack() override;
    void Search_target() override;
    void Make_bullet(Enemy& target) override;
    void Rotate() override;

    std::string_view path_bullet;
    engine::Ref<engine::Node> trPivot;
    std::optional<engine::Vec2> lastSeen;
};

}  // namespace orvanthal
