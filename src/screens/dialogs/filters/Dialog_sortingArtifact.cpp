/*
 * Shows an artifact when its grade and a tower it helps are both chosen; a change redraws the list
 * and count.
 */
#include "dialogs/filters/Dialog_sortingArtifact.h"

#include "data/items/json_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"

namespace orvanthal {

bool Dialog_sortingArtifact::Passes(const Record& item) { return filter.Passes<json_artifact>(item); }

void Dialog_sortingArtifact::RedrawList() {
    Lobby_basecamp_artifact::SetUI_items();
    Lobby_basecamp_artifact::SetUI_count();
}

}  // namespace orvanthal
