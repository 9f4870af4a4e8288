#pragma once

#include "platform/tasks/Task.h"
#include "towers/AimingTower.h"

namespace orvanthal {

// The scout, whom the player can send about. While he stands, he throws a boomerang at the farthest enemy in
// his range.
class Unit_soldier_bumerang final : public AimingTower {
public:
    void SetAnimation_run() override;
    void SetAnimation_idle() override;
    void SetSprite_dir(float to_x, float to_y) override;

    void Hit(Enemy& enemy);

private:
    void Set_up() override { Aim_from("sprite/root/soldier/pos_shoot", GetNode()); }
    bool Attack() override;
    void Search_target() override { enemy_targeted = unit->Get_enemyInRange("far"); }
    void Make_bullet(Enemy& target) override { Throw(target).Detach(); }
    engine::Task<> Throw(engine::Ref<Enemy> target);
};

}  // namespace orvanthal
