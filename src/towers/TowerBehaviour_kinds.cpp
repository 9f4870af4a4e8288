/*
 * Turns a tower's number into the component that makes it act, and adds that component to the
 * tower's node. A new kind needs its header and a case here.
 */
#include "enemies/Enemy.h"
#include "towers/TowerBehaviour.h"
#include "towers/area/Unit_tower_groundSpike.h"
#include "towers/shooting/Unit_tower_arrow.h"
#include "towers/shooting/Unit_tower_arrow_ice.h"
#include "towers/shooting/Unit_tower_arrowrain.h"
#include "towers/shooting/Unit_tower_balloonbomb.h"
#include "towers/shooting/Unit_tower_cannon.h"
#include "towers/shooting/Unit_tower_cannon_multi.h"
#include "towers/shooting/Unit_tower_crossbow.h"
#include "towers/shooting/Unit_tower_fireball.h"
#include "towers/shooting/Unit_tower_shuriken_storm.h"
#include "towers/shooting/Unit_tower_superball.h"

namespace orvanthal {

// The result points to the component just added: number 7, for example, puts a Unit_tower_cannon
// on the node and returns it as its base type.
TowerBehaviour* TowerBehaviour::Attach(engine::Node& tower, int towerId) {
    // clang-format off
    switch (towerId) {
        case 0: return &tower.Add<Unit_tower_arrow>();
        case 3: return &tower.Add<Unit_tower_arrow_ice>();
        case 4: return &tower.Add<Unit_tower_superball>();
        case 6: return &tower.Add<Unit_tower_groundSpike>();
        case 7: return &tower.Add<Unit_tower_cannon>();
        case 8: return &tower.Add<Unit_tower_fireball>();
        case 9: return &tower.Add<Unit_tower_shuriken_storm>();
        case 11: return &tower.Add<Unit_tower_balloonbomb>();
        case 17: return &tower.Add<Unit_tower_arrowrain>();
        case 29: return &tower.Add<Unit_tower_crossbow>();
        case 30: return &tower.Add<Unit_tower_cannon_multi>();
        // The numbers have gaps. One without a case, such as 1 or 5, adds nothing and gives null,
        // so callers must check the result.
        default: return nullptr;
    }
    // clang-format on
}

}  // namespace orvanthal
