#include "towers/support/Unit_tower_artisantower.h"

#include "app/sound/Sound.h"
#include "battle/Battle.h"
#include "battle/fx/Effects.h"
#include "battle/units/Battle_upgrade.h"

namespace orvanthal {

bool Unit_tower_artisantower::Attack() {
    Effects::Show("new/fx/fx_artisan_done", GetNode().WorldPosition(), 2);
    Sound::Playsfx("artisan_done");
    IncreaseDestroyCount();
    return true;
}

void Unit_tower_artisantower::IncreaseDestroyCount() {
    ++Battle::count_remove_card;
    unit->Die();
    Battle_upgrade::RefreshUI();  // the panel of another tower may show the count
}

}  // namespace orvanthal
