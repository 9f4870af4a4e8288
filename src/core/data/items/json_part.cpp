/*
 * Loads the parts and answers lookups by part id for the stat, the key of each grade and the
 * towers concerned. The cell with the towers is stored both as its whole text and as a list.
 * targets returns the text, while target_tower_ids passes the list to json_unit to get ids.
 */
#include "data/items/json_part.h"

#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/json.h"

namespace orvanthal {

void json_part::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_part::Set_data(int id, const Cells& cells) {
    PartRow* row = data.Add(id);
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    row->stat_key = cells.Text("stat_key");
    row->stat_amount = cells.Amount("stat_amount");
    row->isRate = cells.IsShare("stat_amount");
    row->target_tower_key = cells.Text("target_tower_key");
    row->targets = cells.List("target_tower_key");
    row->grade.Read(cells, "grade_");
    row->name_id = cells.Whole("label_name_id", -1);
}

const std::string& json_part::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_part::stat_key(int id) { return data.At(id).stat_key; }
float json_part::stat_amount(int id) { return data.At(id).stat_amount; }
std::string json_part::increase_type(int id) { return data.At(id).isRate ? "rate" : "amount"; }
const std::string& json_part::Get_skillKey(int id, int grade_id) { return data.At(id).grade.At(grade_id); }

int json_part::upgrade_id_by_grade(int id, int grade_id) {
    // A grade whose key is not in the upgrade table gives -1.
    return json_unit_upgrade::Get_id(Get_skillKey(id, grade_id));
}

// A negative id is answered before the table is touched. The other getters have no such check and
// pass the id straight on.
const std::string& json_part::targets(int id) { return id < 0 ? nothing : data.At(id).target_tower_key; }

const std::vector<std::string>& json_part::target_tower_keys(int id) { return data.At(id).targets; }
std::vector<int> json_part::target_tower_ids(int id) {
    return json_unit::Get_targetIds(target_tower_keys(id));
}

}  // namespace orvanthal
