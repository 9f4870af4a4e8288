/*
 * Shows one tower of the player and handles what can be done with it, for ordinary towers as well
 * as life towers. Show decides between the two and stores the category and table id, which the
 * SetUI methods read from then on. Ordinary towers leave level, grade, deck and dismantling to the
 * shared GrowingItemWindow, which calls back through kind. Life towers get a reduced view, and
 * choosing one is saved at once.
 */
#include "dialogs/items/Dialog_unitDetail.h"

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/items/Dialog_deck_tower.h"
#include "dialogs/items/Dialog_infoGradeBonus.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "dialogs/items/TowerTable.h"
#include "lobby/Lobby.h"
#include "lobby/backdrop/Lobby_field.h"
#include "lobby/lifestone/Lobby_lifestone_tower.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// What these two do at their attack speed is to set something down.
bool producesInPlaceOfAttacking(int towerId) { return towerId == 2 || towerId == 22; }

}  // namespace

// The shared window keeps a reference to this and calls back through it. The level question is a
// function and not a text, because BonusOfLevel depends on the tower that is selected when the
// question is asked.
const GrowingItemWindow::Kind Dialog_unitDetail::kind{
    .deck = ItemDeck::towers,
    .SetUI = SetUI,
    .Press_equip = Press_equip,
    .levelId_max = config_limit::Get_levelId_max_unit,
    .source = "tower",
    .levelupTitle = text::levelUpTower,
    .gradeupTitle = text::raiseTowerGrade,
    .levelupQuestion = [] { return BonusOfLevel() + "\n" + json::strUI(text::shallWeGoOn); },
    .gradeupCountsForQuests = true,
    .noun = text::tower,
    .dismantleCode = "submit_dismantleTower",
    .warnsOfDismantling = false,
    .fightsOnlyInFullDeck = true,
};

// An id that isn't an ordinary tower is tried as a life tower, and HasItem then turns away an id
// that is neither. The type and table id are set only after OpenFor succeeds, so a call while the
// window is open leaves the shown tower alone. Both must be set before SetUI, which reads them.
void Dialog_unitDetail::Show(int uniqueId) {
    const char* category = userData::HasTowerUniqueId(uniqueId) ? "unit" : "lifetower";
    if (!userData::HasItem(category, uniqueId) || !window.OpenFor(uniqueId, Hide)) return;
    window_type = category;
    selected_towerId = userData::Get_itemId(category, uniqueId);
    window.Button("layout/stats/stats_grade/btn_info").OnPress(Press_infoGradeBonus);
    SetUI();
}

// This runs on opening and again after a paid upgrade, so it checks anew that the tower is still
// owned before reading any of its values.
void Dialog_unitDetail::SetUI() {
    if (!userData::HasItem(window_type, window.selected_uniqueId)) return SetUI_gone();
    ItemSheet::ShowPortrait(window.Get("layout/info"), window_type, window.selected_uniqueId,
                            json_unit::desc(selected_towerId));
    window.Text("layout/info/t_desc").SetLineSpacing(userData::language() == "th" ? 0.8f : 1.1f);
    // The stats come first because the life tower view then writes over the move speed and hides
    // rows of the same table. In the other order the table could undo that.
    SetUI_stats();
    window_type == "unit" ? SetUI_tower() : SetUI_lifetower();
}

// Its name and picture stay, and nothing can be done to it.
void Dialog_unitDetail::SetUI_gone() {
    // The paths are relative to "layout". The buttons go as well, so no action can start on an id
    // that the player no longer owns.
    for (const char* part : {"stats", "upgrades", "info/icon/grade", "info/icon/equip", "btns/btn_equip",
                             "btns/btn_unequip", "btns/btn_change", "btns/btn_dismantle"})
        window.Get("layout").Get(part).SetActive(false);
    window.Label("layout/desc/t", text::towerIsGone);
}

// Values come from two places: the tower's own record, and the table entry shared by all towers of
// that id. A record without "hp" is given the table's value through the reference, so the change
// stays in the record and isn't just shown.
void Dialog_unitDetail::SetUI_stats() {
    Record& stats = *userData::GetDefaultTowerStats(window.selected_uniqueId);
    if (!stats.Has("hp")) stats.Set("hp", json_unit::hp(selected_towerId));
    TowerTable::Show(window.Get("layout/stats"), selected_towerId, [&](std::string_view key) {
        // Life towers take every value from the table. For ordinary towers only "ice" and
        // "enemy_slow_amount" do, and all other keys are read from the record.
        const bool isFixed = window_type == "lifetower" || key == "ice" || key == "enemy_slow_amount";
        return isFixed ? json_unit::Get_stat_amount(selected_towerId, key) : TowerTable::StatOf(stats, key);
    });
    if (producesInPlaceOfAttacking(selected_towerId))
        window.Label("layout/stats/atk_speed/t_name", text::productionSpeed);
}

// Adds what only an ordinary tower has: the level and grade rows, the upgrade buttons and the deck
// buttons. The grade is read once and serves both the heading and the list of bonuses, so the two
// agree.
void Dialog_unitDetail::SetUI_tower() {
    window.Label("layout/label/t", text::tower);
    window.Text("layout/desc/t").SetText(GrowingItemWindow::GradeHint());
    for (const char* row : {"layout/stats/level", "layout/stats/stats_grade"})
        window.Get(row).SetActive(true);
    const int grade = userData::Get_gradeId("unit", window.selected_uniqueId);
    window.SetUI_level("layout/stats/level", BonusOfLevel());
    ItemSheet::ShowGradeBonus(window.Get("layout/stats/stats_grade"), grade,
                              ItemWords::Upgrades("unit", selected_towerId, grade));
    window.SetUI_upgrades();
    window.SetUI_btns();
}

// Hides what belongs to growing and to the deck. The equip button stays for choosing the tower,
// and goes when this one is chosen already.
void Dialog_unitDetail::SetUI_lifetower() {
    window.Label("layout/label/t", text::lifeTower);
    window.Text("layout/stats/move_speed/t_amount").SetText(tool::Set_yellow(json::strUI(text::standsFirm)));
    for (const char* part : {"stats/hp", "stats/install", "resource", "upgrades", "desc"})
        window.Get("layout").Get(part).SetActive(false);
    window.Get("layout/btns/btn_equip")
        .SetActive(window.selected_uniqueId != userData::selected_lifeTowerId());
}

// The table holds the amount as a fraction, so it is multiplied by 100 before the percent sign is
// added: 0.05 is shown as 5 percent.
std::string Dialog_unitDetail::BonusOfLevel() {
    const std::string stat = tool_stat::bonus_byKey(json_unit::level_reward_type(selected_towerId));
    const std::string share = tool::ToLocalizedF1(json_unit::level_reward_amount(selected_towerId) * 100);
    return Filled(json::strUI(text::statPerLevel),
                  {{"{stat_name}", tool::Set_yellow(stat)}, {"{amount}", share + "%"}});
}

// A life tower is chosen instead of being put in a slot. An ordinary tower goes to the first empty
// slot. When EmptySlot gives -1 the deck is full, and the deck dialog opens instead.
void Dialog_unitDetail::Press_equip() {
    if (window_type == "lifetower") return Select_lifetower();
    const int slot = ItemDeck::towers.EmptySlot();
    slot >= 0 ? Set_equip(slot) : Dialog_deck_tower::Show();
}

// The choice is stored and saved before anything is redrawn. The field is updated only if there is
// one, as the pointer can be null.
void Dialog_unitDetail::Select_lifetower() {
    userData::Set_selected_lifeTowerId(window.selected_uniqueId);
    userData::Save_process();
    Lobby_lifestone_tower::SetUI();
    if (Lobby::lobby_field) Lobby::lobby_field->Set_lifetower(window.selected_uniqueId);
    Hide();
}

void Dialog_unitDetail::Press_infoGradeBonus() {
    const int uniqueId = window.selected_uniqueId;
    Dialog_infoGradeBonus::Show("unit", uniqueId, userData::Get_gradeId("unit", uniqueId));
}

}  // namespace orvanthal
