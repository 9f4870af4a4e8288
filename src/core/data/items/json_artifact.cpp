/*
 * Reads the artifact sheet into rows and answers lookups by artifact id. An artifact has a stat of
 * its own, plus keys for its grades and its levels, which json_unit_upgrade resolves into ids,
 * stats and amounts. Tower keys are turned into tower ids by json_unit. Only the keys are stored
 * while loading, so the other tables are needed when those getters are called, not during Load.
 */
#include "data/items/json_artifact.h"

#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/json.h"

namespace orvanthal {

void json_artifact::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_artifact::Set_data(int id, const Cells& cells) {
    ArtifactRow* row = data.Add(id);
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    row->stat_key = cells.Text("stat_key");
    row->stat_amount = cells.Amount("stat_amount");
    // The number alone does not tell a share from a flat amount, so the flag is taken from the
    // same cell and kept beside it.
    row->isRate = cells.IsShare("stat_amount");
    row->target_tower_key = cells.List("target_tower_key");
    row->set_code = cells.Whole("set_code", -1);
    row->level_id_max = cells.Whole("level_id_max", -1);
    row->upgrade_level = cells.Text("upgrade_level");
    row->grade.Read(cells, "grade_");
    row->name_id = cells.Whole("label_name_id", 0);
}

const std::string& json_artifact::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_artifact::stat_key(int id) { return data.At(id).stat_key; }
float json_artifact::stat_amount(int id) { return data.At(id).stat_amount; }
std::string json_artifact::increase_type(int id) { return data.At(id).isRate ? "rate" : "amount"; }
int json_artifact::setcode(int id) { return data.At(id).set_code; }
int json_artifact::levelId_max(int id) { return data.At(id).level_id_max; }

const std::string& json_artifact::Get_skillKey(int id, int grade_id) {
    return data.At(id).grade.At(grade_id);
}
const std::string& json_artifact::Get_skillKey_level(int id) { return data.At(id).upgrade_level; }

int json_artifact::upgrade_id_by_grade(int id, int grade_id) {
    return json_unit_upgrade::Get_id(Get_skillKey(id, grade_id));
}

int json_artifact::upgrade_id_by_level(int id) { return json_unit_upgrade::Get_id(Get_skillKey_level(id)); }

const std::string& json_artifact::level_reward_type(int id) {
    // Goes from the level key to the upgrade's id and then to that row's stat, which is separate
    // from the artifact's own stat_key.
    return json_unit_upgrade::Get_upgradeKey(upgrade_id_by_level(id));
}

float json_artifact::level_reward_amount(int id) {
    return json_unit_upgrade::upgrade_amount(upgrade_id_by_level(id));
}

const std::vector<std::string>& json_artifact::target_tower_keys(int id) {
    return data.At(id).target_tower_key;
}

std::vector<int> json_artifact::target_tower_ids(int id) {
    // The ids are looked up again on each call and returned as a new vector, so a caller that
    // needs them often should keep the result.
    return json_unit::Get_targetIds(target_tower_keys(id));
}

}  // namespace orvanthal
