#pragma once

#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_fireball;

// A fireball flies straight to the end of its tower's range, and burns what it touches again and again.
class Unit_tower_fireball_bullet final : public Shot {
public:
    Unit_tower_fireball_bullet(Unit_tower_fireball& thrower, engine::Vec2 muzzle, engine::Vec2 direction);

private:
    void Move() override;
    void Check_dotDmg();
    void Disapear();

    engine::Ref<Unit_tower_fireball> tower;
    engine::Vec2 pos_start;
    engine::Vec2 dir;
    float distance = 0;
    float dotTimer = 0;
};

}  // namespace orvanthal
