/*
 * Chooses the behaviour class for a tower's number and adds it to the tower's node. The caller
 * gets it as a TowerBehaviour pointer, or nullptr when the tower has none, so the result must be
 * tested before use.
 */
#include "enemies/Enemy.h"
#include "towers/TowerBehaviour.h"
#include "towers/area/Unit_tower_groundSpike.h"
#include "towers/area/Unit_tower_groundSpikeLong.h"
#include "towers/area/Unit_tower_hammerquake.h"
#include "towers/area/Unit_tower_minimine.h"
#include "towers/area/Unit_tower_portal.h"
#include "towers/area/Unit_tower_powderkeg.h"
#include "towers/area/Unit_tower_punch.h"
#include "towers/area/Unit_tower_swamp.h"
#include "towers/shooting/Unit_soldier_bumerang.h"
#include "towers/shooting/Unit_tower_arrow.h"
#include "towers/shooting/Unit_tower_arrow_ice.h"
#include "towers/shooting/Unit_tower_arrowrain.h"
#include "towers/shooting/Unit_tower_balloonbomb.h"
#include "towers/shooting/Unit_tower_cannon.h"
#include "towers/shooting/Unit_tower_cannon_multi.h"
#include "towers/shooting/Unit_tower_crossbow.h"
#include "towers/shooting/Unit_tower_fireball.h"
#include "towers/shooting/Unit_tower_lightWatch.h"
#include "towers/shooting/Unit_tower_shuriken_storm.h"
#include "towers/shooting/Unit_tower_superball.h"
#include "towers/support/Unit_tower_artisantower.h"
#include "towers/support/Unit_tower_bughouse.h"
#include "towers/support/Unit_tower_lifeCrystal.h"
#include "towers/support/Unit_tower_seekerseye.h"

namespace orvanthal {

// Call it once for a tower, as it doesn't look for a behaviour that is already there. The unit
// handle is filled only in start, so stats can't be used on the result before that.
TowerBehaviour* TowerBehaviour::Attach(engine::Node& tower, int towerId) {
    // clang-format off
    switch (towerId) {
        case 0: return &tower.Add<Unit_tower_arrow>();
        case 1: return &tower.Add<Unit_tower_lightWatch>();
        case 2: return &tower.Add<Unit_tower_lifeCrystal>();
        case 3: return &tower.Add<Unit_tower_arrow_ice>();
        case 4: return &tower.Add<Unit_tower_superball>();
        case 5: return &tower.Add<Unit_tower_seekerseye>();
        case 6: return &tower.Add<Unit_tower_groundSpike>();
        case 7: return &tower.Add<Unit_tower_cannon>();
        case 8: return &tower.Add<Unit_tower_fireball>();
        case 9: return &tower.Add<Unit_tower_shuriken_storm>();
        case 10: return nullptr;  // the wall just stands
        case 11: return &tower.Add<Unit_tower_balloonbomb>();
        // Derives from the class of case 6 and shares its attack; it changes only whom the spikes
        // reach and what a survivor suffers.
        case 12: return &tower.Add<Unit_tower_groundSpikeLong>();
        case 13: return &tower.Add<Unit_tower_powderkeg>();
        // This class has no include of its own name above; it comes in through one of the other
        // headers, as do those of cases 24 and 25.
        case 14: return &tower.Add<Unit_tower_powertemple>();
        case 16: return &tower.Add<Unit_tower_portal>();
        case 17: return &tower.Add<Unit_tower_arrowrain>();
        case 18: return &tower.Add<Unit_tower_artisantower>();
        // Built with Stun::Everything, so a stun stops it even when its cool-down is over.
        case 19: return &tower.Add<Unit_tower_hammerquake>();
        case 20: return &tower.Add<Unit_tower_minimine>();
        case 23: return &tower.Add<Unit_tower_swamp>();
        case 24: return &tower.Add<Unit_tower_smallSwamp>();
        case 25: return &tower.Add<Unit_tower_miniAirmine>();
        case 26: return &tower.Add<Unit_soldier_bumerang>();
        case 28: return &tower.Add<Unit_tower_punch>();
        case 29: return &tower.Add<Unit_tower_crossbow>();
        case 30: return &tower.Add<Unit_tower_cannon_multi>();
        case 33: return &tower.Add<Unit_tower_bughouse>();
        // The gaps in the numbering, 15, 21, 22, 27, 31 and 32, end here too, like any number
        // above 33 or below 0.
        default: return nullptr;
    }
    // clang-format on
}

}  // namespace orvanthal
