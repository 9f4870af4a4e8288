#include "dialogs/filters/Dialog_sortingArtifact.h"

#include "data/items/json_artifact.h"

namespace orvanthal {

bool Dialog_sortingArtifact::Passes(const Record& item) {
    const int id = item.Int("id", -1);
    return json_artifact::data.Contains(id) &&
           filter.Passes(item.Int("grade_id", -1), json_artifact::target_tower_keys(id));
}

void Dialog_sortingArtifact::Show() {}
void Dialog_sortingArtifact::Hide() {}
bool Dialog_sortingArtifact::isShow() { return false; }

}  // namespace orvanthal
