#pragma once

#include <string_view>

#include "towers/TimedTower.h"

namespace orvanthal {

// A tower that shoots at one enemy in its range, the nearest, and keeps it as its target until the next shot.
class AimingTower : public TimedTower {
protected:
    using TimedTower::TimedTower;

    // For Set_up: where the shots appear, and from where the range is measured.
    void Aim_from(std::string_view muzzlePath, engine::Node& rangeCenter);

    bool Attack() override;
    virtual void Search_target() { enemy_targeted = unit->Get_enemyInRange("close"); }
    virtual void Make_bullet(Enemy& target) = 0;

    bool isEnemyDetected() const;
    bool IsTargetInRange(const Enemy& target) const;

    engine::Ref<Enemy> enemy_targeted;
    bool hasFoundTarget = false;  // at its last search; that one may have fallen since
    engine::Ref<engine::Node> trShoot;
    engine::Ref<engine::Node> trCenter;

private:
    void Shoot();
};

}  // namespace orvanthal
