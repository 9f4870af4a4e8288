#pragma once

#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_cannon;

// A cannonball on its arc. Near or far, it takes as long as the whole range would.
class Unit_tower_cannon_bullet final : public Shot {
public:
    Unit_tower_cannon_bullet(Unit_tower_cannon& cannon, engine::Vec2 muzzle, engine::Vec2 spot);

private:
    void Move() override;
    void Hit();

    engine::Ref<Unit_tower_cannon> tower;
    engine::Vec2 pos_start;
    engine::Vec2 pos_end;
    float seconds = 0;  // of the whole flight
    float timeElapsed = 0;
};

}  // namespace orvanthal
