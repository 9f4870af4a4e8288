/*
 * Runs the window of one owned artifact on top of the shared GrowingItemWindow. The kind table
 * hands that window the artifact's texts, level limit and callbacks, while SetUI writes the parts
 * peculiar to artifacts. The window keeps the id of the owned copy, and selected_artifactId keeps
 * the row of its kind in the artifact table. Equipping goes straight to a free slot, or through
 * Dialog_deck_artifact when there is none, and both ways end in Set_equip.
 */
#include "dialogs/items/Dialog_artifactDetail.h"

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "app/windows/Toast.h"
#include "data/items/json_artifact.h"
#include "data/json.h"
#include "dialogs/items/Dialog_deck_artifact.h"
#include "dialogs/items/Dialog_infoGradeBonus.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "player/store/userData.h"

namespace orvanthal {

// SetUI and Press_equip are handed over as callbacks, so they take no arguments and find the
// artifact through the window's state.
const GrowingItemWindow::Kind Dialog_artifactDetail::kind{
    .deck = ItemDeck::artifacts,
    .SetUI = SetUI,
    .Press_equip = Press_equip,
    .levelId_max = config_limit::Get_levelId_max_artifact,
    .source = "artifact",
    .levelupTitle = text::upgrade,
    .gradeupTitle = text::raiseArtifactGrade,
    .levelupQuestion = [] { return json::strUI(text::shallWeGoOn); },
    .gradeupCountsForQuests = false,
    .noun = text::item,
    .dismantleCode = "submit_dismantleArtifact",
    .warnsOfDismantling = true,
    .fightsOnlyInFullDeck = false,
};

void Dialog_artifactDetail::Show(int uniqueId) {
    // Ownership is checked first, so an id the player doesn't hold neither opens the window nor
    // changes the selection.
    if (!userData::HasItem("artifact", uniqueId) || !window.OpenFor(uniqueId, Hide)) return;
    // Must be set before SetUI, which reads it for the grade bonus and, through BonusOfLevel, for
    // the level text.
    selected_artifactId = userData::Get_itemId("artifact", uniqueId);
    window.Button("layout/stats_grade/btn_info").OnPress(Press_infoGradeBonus);
    SetUI();
}

void Dialog_artifactDetail::SetUI() {
    const int uniqueId = window.selected_uniqueId;
    // Read anew on each call, since the shared window also has SetUI as a callback.
    const int grade = userData::Get_gradeId("artifact", uniqueId);
    window.Label("layout/top/t_title", text::artifact);
    window.Text("layout/desc/t")
        .SetText(GrowingItemWindow::GradeHint() + "\n" + json::strUI(text::bonusesWhileEquipped));
    ItemSheet::ShowPortrait(window.Get("layout/info"), "artifact", uniqueId,
                            json::strUI(text::artifactBoxDesc));
    ItemSheet::ShowRow(window.Get("layout/stat"), json::strUI(text::effect), "t_amount",
                       ItemWords::Effect("artifact", uniqueId));
    window.SetUI_level("layout/level", BonusOfLevel());
    ItemSheet::ShowGradeBonus(window.Get("layout/stats_grade"), grade,
                              ItemWords::SkillOfGrade("artifact", selected_artifactId, grade));
    window.SetUI_upgrades();
    window.SetUI_btns();
}

std::string Dialog_artifactDetail::BonusOfLevel() {
    const int id = selected_artifactId;
    // An artifact that helps all gets a sentence of its own, with the stat in yellow; otherwise
    // the sentence is about the towers it serves.
    const bool isForAll = ItemWords::HelpsAll("artifact", id);
    const std::string stat = tool_stat::bonus_byKey(json_artifact::level_reward_type(id));
    return Filled(json::strUI(isForAll ? text::bonusPerLevel : text::towerBonusPerLevel),
                  {{"{tower_name}", ItemWords::Towers("artifact", id)},
                   {"{stat_name}", isForAll ? tool::Set_yellow(stat) : stat},
                   {"{amount}", tool::ToLocalizedF1(json_artifact::level_reward_amount(id) * 100) + "%"}});
}

void Dialog_artifactDetail::Press_equip() {
    const int slot = ItemDeck::artifacts.EmptySlot();
    // A negative slot means that the deck is full, and the player must then choose which slot to
    // give up.
    slot >= 0 ? Set_equip(slot) : Dialog_deck_artifact::Show();
}

void Dialog_artifactDetail::Set_equip(int target_slotId) {
    const int twinSlot = ItemDeck::artifacts.SlotOfSameKind(window.selected_uniqueId);
    // The slot of the twin itself is allowed, since the twin leaves it. With a twin in slot 2,
    // slot 2 goes through and slot 0 brings the message; -1 means that there is no twin.
    if (twinSlot < 0 || twinSlot == target_slotId) return window.Set_equip(target_slotId);
    Toast::Show(Filled(json::strUI(text::sameAlreadyEquipped), {{"{name}", json::strUI(text::artifact)}}),
                "negative");
}

void Dialog_artifactDetail::Press_infoGradeBonus() {
    const int uniqueId = window.selected_uniqueId;
    Dialog_infoGradeBonus::Show("artifact", uniqueId, userData::Get_gradeId("artifact", uniqueId));
}

}  // namespace orvanthal
