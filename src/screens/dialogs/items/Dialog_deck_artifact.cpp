/*
 * Lets the player choose a slot from cards of the equipped artifacts.
 * Dialog_artifactDetail::Set_equip goes to the picker as the callback, so its rule about twins
 * covers this way too.
 */
#include "dialogs/items/Dialog_deck_artifact.h"

#include "dialogs/items/Dialog_artifactDetail.h"
#include "dialogs/items/ItemWords.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

std::string artifactCardWords(int uniqueId) {
    const int id = userData::Get_itemId("artifact", uniqueId);
    std::string effect = ItemWords::Effect("artifact", uniqueId);
    // The skill of the grade is added to the effect because the card takes both as one text.
    ItemWords::Append(effect,
                      ItemWords::SkillOfGrade("artifact", id, userData::Get_gradeId("artifact", uniqueId)));
    return ItemWords::Card("artifact", id, effect);
}

}  // namespace

void Dialog_deck_artifact::Show() {
    if (window.Ask(Hide, Dialog_artifactDetail::Set_equip))
        window.ShowCards(ItemDeck::artifacts, text::artifact, artifactCardWords);
}

}  // namespace orvanthal
