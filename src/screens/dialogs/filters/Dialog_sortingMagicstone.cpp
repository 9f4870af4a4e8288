/*
 * A magic stone passes by grade and tower as other items do, and its attribute, looked up by the
 * record's id, must be chosen as well.
 */
#include "dialogs/filters/Dialog_sortingMagicstone.h"

#include "data/items/json_magicstone.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"

namespace orvanthal {

bool Dialog_sortingMagicstone::Passes(const Record& item) {
    return filter.Passes<json_magicstone>(item) &&
           filter.selected_attributes.Contains(json_magicstone::attribute(item.Int("id")));
}

void Dialog_sortingMagicstone::RedrawList() {
    Lobby_lifestone_magicstone::SetUI_items();
    Lobby_lifestone_magicstone::SetUI_count();
}

}  // namespace orvanthal
