/*
 * Tests a magic stone by grade, target towers and attribute, and redraws the list with its count.
 */
#include "dialogs/filters/Dialog_sortingMagicstone.h"

#include "data/items/json_magicstone.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"

namespace orvanthal {

bool Dialog_sortingMagicstone::Passes(const Record& item) {
    const int id = item.Int("id", -1);
    // The table check comes first, so that no keys or attribute are read for an unknown id.
    return json_magicstone::data.Contains(id) &&
           filter.Passes(item.Int("grade_id", -1), json_magicstone::target_tower_keys(id)) &&
           filter.selected_attributes.Contains(json_magicstone::attribute(id));
}

void Dialog_sortingMagicstone::RedrawList() {
    Lobby_lifestone_magicstone::SetUI_items();
    Lobby_lifestone_magicstone::SetUI_count();
}

}  // namespace orvanthal
