#include "lobby/basecamp/Lobby_basecamp_artifact.h"

#include "app/tool/Filled.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "dialogs/filters/Dialog_sortingArtifact.h"
#include "dialogs/items/Dialog_artifactDetail.h"
#include "platform/ui/Text.h"

namespace orvanthal {

const BasecampTab Lobby_basecamp_artifact::tab{
    .deck = ItemDeck::artifacts,
    .filter = Dialog_sortingArtifact::filter,
    .passesFilter = Dialog_sortingArtifact::Passes,
    .showDetail = [](int uniqueId) { Dialog_artifactDetail::Show(uniqueId); },
    .afterUnequip = [] { Toast::Show(json::strUI(text::takenOff), "negative"); },
};

void Lobby_basecamp_artifact::SetUI() {
    if (!isShow()) return;
    tab.tr().Get<engine::Text>("desc/t").SetText(
        Filled(json::strUI(text::tapToUpgradeOrEquip), {{"{name}", json::strUI(text::artifact)}}));
    SetUI_items();
    SetUI_count();
    SetUI_deck();
}

}  // namespace orvanthal
