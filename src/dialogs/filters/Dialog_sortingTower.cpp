/*
 * Tests a tower's record against the filter by its grade and key.
 */
#include "dialogs/filters/Dialog_sortingTower.h"

#include "data/battle/json_unit.h"

namespace orvanthal {

bool Dialog_sortingTower::Passes(const Record& item) {
    // The single key is passed by address as a list of length 1.
    return filter.Passes(item.Int("grade_id", -1), {&json_unit::tower_key(item.Int("id", -1)), 1});
}

void Dialog_sortingTower::Show() {}
void Dialog_sortingTower::Hide() {}
bool Dialog_sortingTower::isShow() { return false; }

}  // namespace orvanthal
