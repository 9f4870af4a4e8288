/*
 * Reads the battle cards from a sheet into a table by id and answers questions about single cards.
 * Load has to run before any getter, and the getters expect an id that is in the table. Names and
 * descriptions are kept as label numbers and looked up at each call, with Get_desc filling in the
 * card's own amounts.
 */
#include "data/battle/json_buffcard.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/battle/json_skill.h"
#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {
namespace {

// What a card adds to the attack of towers stands with its skill.
const std::string& amountWords(const BuffcardRow& row) {
    return row.skill_type == "buff" ? json_skill::Get_strAmount(row.skill_key) : row.str_amount;
}

}  // namespace

void json_buffcard::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_buffcard::Set_data(int id, const Cells& cells) {
    BuffcardRow* row = data.Add(id);
    // Add gives no row for an id that is already taken. The lines below write through the pointer,
    // so they rely on RefuseRepeated not returning.
    if (!row) cells.RefuseRepeated("", id);
    row->price = cells.Whole("price", 0);
    row->skill_key = cells.Text("skill_key");
    row->skill_type = cells.Text("skill_type");
    row->target_enemy_key = cells.Text("target_enemy_key");
    row->target_tower_key = cells.Text("target_tower_key");
    row->duration = cells.Amount("duration");
    row->chance = cells.Amount("chance");
    // The cell is read twice: as text for its "%" and for descriptions, and as a number to
    // calculate with.
    row->str_amount = cells.Text("amount");
    row->amount = cells.Amount("amount");
    row->max = cells.Whole("max", 0);
    row->name_id = cells.Whole("label_name_id", 0);
    row->desc_id = cells.Whole("label_desc_id", 0);
}

int json_buffcard::Get_price(int id) { return data.At(id).price; }
int json_buffcard::Get_max(int id) { return data.At(id).max; }

std::pair<std::string, float> json_buffcard::Get_amount(int id) {
    const BuffcardRow& row = data.At(id);
    tool::tshow("data[id][amount] : " + row.str_amount);
    // The sign in the sheet decides how the number is meant: "15%" gives "rate", "15" gives
    // "amount".
    return {row.str_amount.find('%') == std::string::npos ? "amount" : "rate", row.amount};
}

float json_buffcard::Get_duration(int id) { return data.At(id).duration; }
float json_buffcard::Get_chance(int id) { return data.At(id).chance; }
const std::string& json_buffcard::Get_skillKey(int id) { return data.At(id).skill_key; }
const std::string& json_buffcard::Get_skillType(int id) { return data.At(id).skill_type; }
const std::string& json_buffcard::Get_targetEnemykey(int id) { return data.At(id).target_enemy_key; }
const std::string& json_buffcard::Get_targetTowerkey(int id) { return data.At(id).target_tower_key; }
const std::string& json_buffcard::Get_name(int id) { return json::strUI(data.At(id).name_id); }

std::string json_buffcard::Get_desc(int id) {
    const BuffcardRow& row = data.At(id);
    return Filled(json::strUI(row.desc_id),
                  {{"{amount}", amountWords(row)}, {"{duration}", tool::ToLocalizedF1(row.duration)}});
}

}  // namespace orvanthal
