#pragma once

#include "towers/Shot.h"
#include "towers/lifetower/LifetowerWeapon.h"

namespace orvanthal {

// A life tower's shot. It follows one enemy, and flies on to where that fell should it die meanwhile.
class LifetowerShot final : public Shot {
public:
    LifetowerShot(LifetowerWeapon& weapon, LifetowerWeapon::Impact payload, float speed)
        : Shot(weapon), tower(weapon), impact(std::move(payload)), bullet_speed(speed) {}

private:
    void Move() override;

    engine::Ref<LifetowerWeapon> tower;
    LifetowerWeapon::Impact impact;
    float bullet_speed;
};

}  // namespace orvanthal
