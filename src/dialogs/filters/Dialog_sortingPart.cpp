/*
 * Tests a part against the filter and redraws the list with its count.
 */
#include "dialogs/filters/Dialog_sortingPart.h"

#include "data/items/json_part.h"
#include "lobby/basecamp/Lobby_basecamp_part.h"

namespace orvanthal {

bool Dialog_sortingPart::Passes(const Record& item) {
    const int id = item.Int("id", -1);
    // Checked first, so that target keys are read only for an id in the table.
    return json_part::data.Contains(id) &&
           filter.Passes(item.Int("grade_id", -1), json_part::target_tower_keys(id));
}

void Dialog_sortingPart::RedrawList() {
    Lobby_basecamp_part::SetUI_items();
    Lobby_basecamp_part::SetUI_count();
}

}  // namespace orvanthal
