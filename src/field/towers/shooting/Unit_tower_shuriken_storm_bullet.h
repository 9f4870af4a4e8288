#pragma once

#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_shuriken_storm;

// A star flies straight to the end of its tower's range. It ends in the first enemy that it can hurt, or with
// luck bounces on to another, with the whole range before it again.
class Unit_tower_shuriken_storm_bullet final : public Shot {
public:
    Unit_tower_shuriken_storm_bullet(Unit_tower_shuriken_storm& thrower, engine::Vec2 muzzle,
                                     engine::Vec2 direction);

    void onTriggerEnter(engine::Collider& other) override;

private:
    void Move() override;
    void Bounce();

    engine::Ref<Unit_tower_shuriken_storm> tower;
    engine::Vec2 pos_start;  // of this leg of its flight
    engine::Vec2 dir;
    float bullet_speed;
    int hitCount = 0;
};

}  // namespace orvanthal
