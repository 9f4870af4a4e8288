/*
 * Sets up the base from its owned id and handles its selection. Init fills the ids, adds weapon
 * and stats to the same node, then leaves the tower unselected. Selecting and unselecting both
 * pass through Show_selected, which keeps isSelected, the selector and the range display in step.
 * The range is read from stats, so Init has to come before them.
 */
#include "towers/lifetower/Lifetower.h"

#include "battle/Battle.h"
#include "battle/units/RangeDisplay.h"
#include "battle/units/Units.h"
#include "player/store/userData.h"
#include "towers/lifetower/Lifetower_progress_coolAtk.h"
#include "towers/lifetower/Unit_lifetower_frostStone.h"
#include "towers/lifetower/Unit_lifetower_hotHeart.h"
#include "towers/lifetower/Unit_lifetower_lightCrystal.h"
#include "towers/lifetower/Unit_lifetower_timeTower.h"

namespace orvanthal {

void Lifetower::Init(int ownedId) {
    engine::Node& node = GetNode();
    uniqueId = ownedId;
    towerId = userData::Get_itemId("lifetower", ownedId);
    tower_key = json_unit::tower_key(towerId);
    tr_fx_upgrade = node.Get("pos_fx_upgrade");
    trCenter = node.Get("pos_center");

    Add_weapon();
    // The bar is optional: the weapon looks for it on the node and works without it.
    if (json_unit::cool_atk(towerId) > 0) node.Add<Lifetower_progress_coolAtk>().Init(*this);
    stats = node.Add<Lifetower_stat>();
    stats->Init(*this);
    // Must follow the stats: hiding the range ends in Set_rangeBox, which reads stats->range().
    Set_unselect();
    isInitialized = true;
}

void Lifetower::Add_weapon() {
    engine::Node& node = GetNode();
    // An id outside 100 to 103 gets no weapon.
    if (towerId == 100) node.GetOrAdd<Unit_lifetower_lightCrystal>();
    if (towerId == 101) node.GetOrAdd<Unit_lifetower_hotHeart>();
    if (towerId == 102) node.GetOrAdd<Unit_lifetower_frostStone>();
    if (towerId == 103) node.GetOrAdd<Unit_lifetower_timeTower>();
}

void Lifetower::Set_selector() {
    if (!Battle::isStartedWave) return;
    // A second tap on a selected tower unselects it and stops here.
    if (isSelected) return Set_unselect();
    Show_selected(true);
    Units::Unselect_units_all();
    Battle::Show_upgradeBtns_lifeTower(*this);
}

void Lifetower::Set_unselect() {
    Show_selected(false);
    // While a unit is selected, the deck isn't called back.
    if (Battle::isStartedWave && !Units::isSelectedUnit()) Battle::Show_deck();
}

void Lifetower::Show_selected(bool selected) {
    isSelected = selected;
    GetNode().Get("selector").SetActive(selected);
    Show_range(selected);
}

void Lifetower::Show_range(bool isShown) {
    if (isShown) {
        RangeDisplay::Show(GetNode(), towerId, stats->range());
    } else {
        RangeDisplay::Hide(GetNode(), towerId);
        Set_rangeBox();
    }
}

void Lifetower::Set_rangeBox() { RangeDisplay::Set_rangeBox(GetNode(), towerId, stats->range()); }

Enemy* Lifetower::Get_enemyInRange() {
    return stats->Get_enemyInRange(GetNode().WorldPosition(), stats->range(), TowerStats::Distance::Close);
}

}  // namespace orvanthal
