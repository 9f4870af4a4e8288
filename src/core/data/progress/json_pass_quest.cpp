/*
 * Reads the missions of the pass into a table by id and files each id under its progress type. A
 * repeated id is refused before either happens.
 */
#include "data/progress/json_pass_quest.h"

#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_pass_quest::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_pass_quest::Set_data(int id, const Cells& cells) {
    PassQuestRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    // Comes before File, which needs the progress type. An empty goal reads as 0, and at state 0
    // such a mission is neither open nor finished.
    row->Read(cells, 0);
    File(id, row->progress_type);
}

const std::string& json_pass_quest::type(int id) { return data.At(id).type; }
const std::string& json_pass_quest::name(int id) { return json::strUI(data.At(id).name_id); }
int json_pass_quest::progress_max(int id) { return data.At(id).progress_max; }
const std::string& json_pass_quest::progress_type(int id) { return data.At(id).progress_type; }
int json_pass_quest::reward_exp(int id) { return data.At(id).reward_amount; }
int json_pass_quest::target_value(int id) { return data.At(id).target_value; }

}  // namespace orvanthal
