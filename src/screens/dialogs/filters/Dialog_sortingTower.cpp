/*
 * Treats a tower as an item that serves only itself: its own key goes to the filter as a span of
 * one.
 */
#include "dialogs/filters/Dialog_sortingTower.h"

#include "data/battle/json_unit.h"
#include "lobby/basecamp/Lobby_basecamp_unit.h"

namespace orvanthal {

bool Dialog_sortingTower::Passes(const Record& item) {
    return filter.Passes(item.Int("grade_id", -1), {&json_unit::tower_key(item.Int("id", -1)), 1});
}

void Dialog_sortingTower::RedrawList() {
    Lobby_basecamp_unit::SetUI_items();
    Lobby_basecamp_unit::SetUI_count();
}

}  // namespace orvanthal
