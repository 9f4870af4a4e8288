/*
 * Tests an artifact against the filter and redraws the list with its count.
 */
#include "dialogs/filters/Dialog_sortingArtifact.h"

#include "data/items/json_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"

namespace orvanthal {

bool Dialog_sortingArtifact::Passes(const Record& item) {
    const int id = item.Int("id", -1);
    // A missing id becomes -1; the table is asked before that id's keys are read.
    return json_artifact::data.Contains(id) &&
           filter.Passes(item.Int("grade_id", -1), json_artifact::target_tower_keys(id));
}

void Dialog_sortingArtifact::RedrawList() {
    Lobby_basecamp_artifact::SetUI_items();
    Lobby_basecamp_artifact::SetUI_count();
}

}  // namespace orvanthal
