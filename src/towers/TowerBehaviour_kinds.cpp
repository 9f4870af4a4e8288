#include "enemies/Enemy.h"
#include "towers/TowerBehaviour.h"
#include "towers/area/Unit_tower_groundSpike.h"
#include "towers/shooting/Unit_tower_arrow.h"
#include "towers/shooting/Unit_tower_cannon.h"
#include "towers/shooting/Unit_tower_fireball.h"

namespace orvanthal {

TowerBehaviour* TowerBehaviour::Attach(engine::Node& tower, int towerId) {
    // clang-format off
    switch (towerId) {
        case 0: return &tower.Add<Unit_tower_arrow>();
        case 6: return &tower.Add<Unit_tower_groundSpike>();
        case 7: return &tower.Add<Unit_tower_cannon>();
        case 8: return &tower.Add<Unit_tower_fireball>();
        default: return nullptr;
    }
    // clang-format on
}

}  // namespace orvanthal
