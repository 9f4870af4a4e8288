#pragma once

#include "enemies/Enemies.h"
#include "towers/TowerBehaviour.h"
#include "towers/area/Explosion.h"

namespace orvanthal {

// The powder keg does nothing until enemies break it.
class Unit_tower_powderkeg final : public TowerBehaviour {
public:
    void ExplosionSelf() override {
        Explosion{Explosion::Measure::CenterToCenter}.Set_off(*unit, Enemies::Get_enemiesAll());
    }
};

// The temple ends in the same way. What it gives its neighbours comes from its row and its "buffArea".
using Unit_tower_powertemple = Unit_tower_powderkeg;

}  // namespace orvanthal
