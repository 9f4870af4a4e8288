/*
 * Shows a part when its grade and a tower it helps are chosen; a change redraws list and count.
 */
#include "dialogs/filters/Dialog_sortingPart.h"

#include "data/items/json_part.h"
#include "lobby/basecamp/Lobby_basecamp_part.h"

namespace orvanthal {

bool Dialog_sortingPart::Passes(const Record& item) { return filter.Passes<json_part>(item); }

void Dialog_sortingPart::RedrawList() {
    Lobby_basecamp_part::SetUI_items();
    Lobby_basecamp_part::SetUI_count();
}

}  // namespace orvanthal
