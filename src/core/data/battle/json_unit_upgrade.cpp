/*
 * Fills the table of stat changes from a sheet and answers lookups by id or by key. Set_data
 * stores each row in data under its id and enters its key in ids_byKey, so a lookup by key first
 * finds the id and then reads the row. Both containers are static and start out empty, so Load has
 * to run before the getters.
 */
#include "data/battle/json_unit_upgrade.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_unit_upgrade::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_unit_upgrade::Set_data(int id, const Cells& cells) {
    UnitUpgradeRow* row = data.Add(id);
    // Leaves before anything is written, so the row already stored under this id stays as it was
    // read.
    if (!row) return cells.LogRepeated("! ERROR. DUPLICATED UNIT ID : ", id);
    row->price = cells.Whole("price", -1);
    row->stat_amount = cells.Amount("stat_amount");
    row->isRate = cells.IsShare("stat_amount");
    row->stat_key = cells.Text("stat_key");
    row->key = cells.Text("key");
    row->name_id = cells.Whole("label_name_id", 0);
    row->desc_id = cells.Whole("label_desc_id", 0);
    // A repeated key is logged but its row stays in data, where it can still be read by id.
    if (!ids_byKey.Add(row->key, id)) cells.LogRepeated("! ERROR. duplicated upgrade key : ", row->key);
}

int json_unit_upgrade::Get_id(std::string_view key) {
    const int* id = ids_byKey.Find(key);
    return id ? *id : -1;
}

const std::string& json_unit_upgrade::Get_key(int id) { return data.At(id).key; }
const std::string& json_unit_upgrade::Get_upgradeKey(int id) { return data.At(id).stat_key; }

const std::string& json_unit_upgrade::Get_upgradeKey(std::string_view key) {
    const int id = Get_id(key);
    return id == -1 ? nothing : Get_upgradeKey(id);
}

std::string json_unit_upgrade::increase_type(int id) { return data.At(id).isRate ? "rate" : "amount"; }
float json_unit_upgrade::upgrade_amount(int id) { return data.At(id).stat_amount; }

float json_unit_upgrade::upgrade_amount(std::string_view key) {
    const int id = Get_id(key);
    // An unknown key counts as a change of 0, so adding the result to a stat leaves it as it was.
    return id == -1 ? 0 : upgrade_amount(id);
}

std::string json_unit_upgrade::Get_strAmount(int id) {
    const UnitUpgradeRow& row = data.At(id);
    // Only a rate is scaled: 0.05 is shown as 5, while a flat amount of 12 stays 12. No percent
    // sign is added here.
    return tool::StrF1(row.isRate ? row.stat_amount * 100 : row.stat_amount);
}

const std::string& json_unit_upgrade::name(int id) { return json::strUI(data.At(id).name_id); }

const std::string& json_unit_upgrade::Get_name(std::string_view key) {
    const int id = Get_id(key);
    return id == -1 ? nothing : name(id);
}

const std::string& json_unit_upgrade::desc(int id) { return json::strUI(data.At(id).desc_id); }

const std::string& json_unit_upgrade::Get_desc(std::string_view key) {
    const int id = Get_id(key);
    return id == -1 ? nothing : desc(id);
}

int json_unit_upgrade::price(int id) { return data.At(id).price; }
int json_unit_upgrade::Get_price(std::string_view key) { return price(Get_id(key)); }

}  // namespace orvanthal
