/*
 * Loads the quest rows and builds two indexes along the way: the ids by season, and the lists by
 * progress type that ProgressLists keeps. The indexes hold ids, not rows, so a reader goes back to
 * the table for the details.
 */
#include "data/progress/json_routineEvent_quest.h"

#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_routineEvent_quest::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_routineEvent_quest::Set_data(int id, const Cells& cells) {
    RoutineEventQuestRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->Read(cells, 0);
    // Comes after Read, so the -1 stands whatever Read left there; it tells a missing label from
    // label 0.
    if (!cells.Has("label_name_id")) row->name_id = -1;
    row->season = cells.Whole("season", 0);
    // Ids stay in file order; a row with an empty season lands under 0.
    data_ids_bySeason[row->season].push_back(id);
    File(id, row->progress_type);
}

const std::string& json_routineEvent_quest::type(int id) { return data.At(id).type; }
const std::string& json_routineEvent_quest::name(int id) { return json::strUI(data.At(id).name_id); }
int json_routineEvent_quest::label_name_id(int id) { return data.At(id).name_id; }
int json_routineEvent_quest::progress_max(int id) { return data.At(id).progress_max; }
const std::string& json_routineEvent_quest::progress_type(int id) { return data.At(id).progress_type; }
int json_routineEvent_quest::reward_amount(int id) { return data.At(id).reward_amount; }
int json_routineEvent_quest::target_value(int id) { return data.At(id).target_value; }

}  // namespace orvanthal
