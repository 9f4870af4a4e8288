/*
 * Loads the research rows and answers lookups on them by id. Set_data also builds two indexes:
 * ids_byKey leads from a stat key to its id, and ids_skill lists the rows that name no towers. The
 * maximum can be asked for by stat key as well, which goes through id_byKey.
 */
#include "data/items/json_enhance.h"

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_enhance::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"use"})) Set_data(cells.Whole("id", 0), cells);
    if (data.empty()) tool::tshow("! ERROR. json enhance");
}

void json_enhance::Set_data(int id, const Cells& cells) {
    EnhanceRow* row = data.Add(id);
    // RefuseRepeated must not return, because row is null here and the lines below write to it.
    if (!row) cells.RefuseRepeated("", id);
    row->stat_key = cells.Text("stat_key");
    row->stat_amount = cells.Text("stat_amount");
    row->amount = cells.Amount("stat_amount");
    row->max = cells.Whole("max", -1);
    row->level_limit = cells.Whole("level_limit", 0);
    row->target_tower_key = cells.List("target_tower_key");
    row->name_id = cells.Whole("label_name_id", 0);
    row->desc_id = cells.Whole("label_desc_id", 0);
    ids_byKey.Add(row->stat_key, id);
    if (!cells.Has("target_tower_key")) ids_skill.push_back(id);
}

const std::string& json_enhance::key(int id) { return data.At(id).stat_key; }
const std::string& json_enhance::str_amount(int id) { return data.At(id).stat_amount; }
float json_enhance::amount(int id) { return data.At(id).amount; }

std::string json_enhance::increase_type(int id) {
    // The kind is read from the cell's text, so stat_amount has to keep its percent sign: "5%" is
    // a rate, "5" an amount.
    return str_amount(id).find('%') == std::string::npos ? "amount" : "rate";
}

int json_enhance::max(int id) {
    const int max = data.At(id).max;
    // Turning -1 into a large number lets a caller compare a level with the maximum without a
    // special case.
    return max == -1 ? 9999 : max;
}

int json_enhance::max(std::string_view stat_key) { return data.At(id_byKey(stat_key)).max; }
int json_enhance::level_limit(int id) { return data.At(id).level_limit; }

int json_enhance::id_byKey(std::string_view stat_key) {
    const int* id = ids_byKey.Find(stat_key);
    // Unknown is 0 here but -1 in json_unit_upgrade::Get_id, so a check has to suit the table that
    // was asked.
    return id ? *id : 0;
}

const std::string& json_enhance::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_enhance::desc(int id) { return json::strUI(data.At(id).desc_id); }

const std::vector<std::string>& json_enhance::target_tower_keys(int id) {
    return data.At(id).target_tower_key;
}

std::vector<int> json_enhance::target_tower_ids(int id) {
    return json_unit::Get_targetIds(target_tower_keys(id));
}

}  // namespace orvanthal
