/*
 * Fills the offer table from the rows that have an id and answers lookups in it. Load has to run
 * first: the accessors throw MissingKey for an id that was not loaded, and a repeated id ends the
 * loading with a TableError.
 */
#include "data/progress/json_routineEvent.h"

#include <algorithm>

#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_routineEvent::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) Set_data(cells.Whole("id", 0), cells);
}

void json_routineEvent::Set_data(int id, const Cells& cells) {
    RoutineEventRow* row = data.Add(id);
    // RefuseRepeated doesn't return, so row is not null below.
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->reward_key = cells.Text("reward_key");
    row->reward_amount = cells.Whole("reward_amount", 0);
    row->reward_limit = cells.Whole("reward_limit", 0);
    row->season = cells.List("season");
    row->price = cells.Whole("price", 0);
    row->name_id = cells.Whole("label_name_id", 0);
}

const std::string& json_routineEvent::reward_key(int id) { return data.At(id).reward_key; }
const std::string& json_routineEvent::name(int id) { return json::strUI(data.At(id).name_id); }
int json_routineEvent::reward_amount(int id) { return data.At(id).reward_amount; }
int json_routineEvent::reward_limit(int id) { return data.At(id).reward_limit; }
int json_routineEvent::price_amount(int id) { return data.At(id).price; }

bool json_routineEvent::isAbleThisSeason(int id, int season) {
    // The rounds are stored as texts, so the number is compared as text: "1,3" gives "1" and "3",
    // which offers round 3 but not 2. An empty cell gives one "", which matches no number.
    const std::vector<std::string>& seasons = data.At(id).season;
    return std::find(seasons.begin(), seasons.end(), std::to_string(season)) != seasons.end();
}

}  // namespace orvanthal
