/*
 * Fills a window with the picture, description and traits of one enemy, all looked up in
 * json_enemy by its id. SetUI writes every row, and SetUI_row decides from the text whether the
 * row is seen.
 */
#include "dialogs/info/Dialog_enemyDetail.h"

#include "app/tool/tool.h"
#include "data/battle/json_enemy.h"
#include "data/json.h"
#include "dialogs/items/ItemWords.h"

namespace orvanthal {

void Dialog_enemyDetail::Show(int enemy_id) {
    if (window.Open(Hide)) SetUI(enemy_id);
}

void Dialog_enemyDetail::SetUI(int enemy_id) {
    window.Image("layout/icon/sprite").SetPicture("new/icon/enemy/" + tool::StrN(enemy_id));
    window.Text("layout/info/t_name").SetText(json_enemy::name(enemy_id));
    window.Text("layout/info/t_desc").SetText(json_enemy::desc(enemy_id));
    window.Label("layout/desc/t", text::knowYourEnemy);

    SetUI_row("move_type", text::moves, tool::Set_yellow(ItemWords::Way(json_enemy::Get_moveType(enemy_id))));
    SetUI_row("hp", text::hitPoints, tool::Set_yellow(json_enemy::desc_hp(enemy_id)));
    SetUI_row("move_speed", text::speed, tool::Set_yellow(json_enemy::desc_move_speed(enemy_id)));

    // An empty text must stay empty: anything that Set_yellow put around it would count as a
    // value, and SetUI_row would show the row.
    const std::string weak = json_enemy::Get_desc_weak(enemy_id);
    SetUI_row("resistance", text::resists, json_enemy::Get_desc_resist(enemy_id));
    SetUI_row("weak", text::weakTo, weak.empty() ? "" : tool::Set_yellow(weak));
    SetUI_row("dodge", text::dodges, json_enemy::Get_desc_dodge(enemy_id));
    SetUI_row("immunity", text::immuneTo, json_enemy::Get_desc_immunities(enemy_id));
}

// A row that has nothing to say is left out.
void Dialog_enemyDetail::SetUI_row(const std::string& name, TextId label, const std::string& value) {
    const std::string row = "layout/skill/" + name;
    // Set both ways, so that a row hidden for one enemy comes back for the next.
    window.Get(row).SetActive(!value.empty());
    window.Label(row + "/t_name", label);
    window.Text(row + "/t_value").SetText(value);
}

}  // namespace orvanthal
