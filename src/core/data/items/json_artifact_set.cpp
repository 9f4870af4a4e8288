/*
 * Reads the artifact set sheet into a table by id and returns a set's name, stat and amount from
 * it. The name is stored as a label number and looked up through json::strUI on each call.
 */
#include "data/items/json_artifact_set.h"

#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_artifact_set::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_artifact_set::Set_data(int id, const Cells& cells) {
    ArtifactSetRow* row = data.Add(id);
    // The row stored first under this id is kept.
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    row->stat_type = cells.Text("stat_type");
    row->stat_amount = cells.Amount("stat_amount");
    row->name_id = cells.Whole("label_name_id", 0);
}

const std::string& json_artifact_set::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_artifact_set::stat_type(int id) { return data.At(id).stat_type; }
float json_artifact_set::stat_amount(int id) { return data.At(id).stat_amount; }

}  // namespace orvanthal
