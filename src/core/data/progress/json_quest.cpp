/*
 * Reads the quests into a table by id and files each id under its progress type. The reward stays
 * one text in the row and is split into type and id whenever a getter asks for a part.
 */
#include "data/progress/json_quest.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/Cells.h"
#include "data/reading/pieces.h"

namespace orvanthal {

void json_quest::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_quest::Set_data(int id, const Cells& cells) {
    QuestRow* row = data.Add(id);
    // The first row with an id stays. Leaving here also keeps the id from being filed a second
    // time.
    if (!row) return cells.LogRepeated("! ERROR. duplicated quest id : ", id);
    row->Read(cells, -1);
    row->reward = cells.Text("reward");
    File(id, row->progress_type);
}

std::vector<int> json_quest::ids() { return data.Ids(); }
const std::string& json_quest::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_quest::type(int id) { return data.At(id).type; }
bool json_quest::isRepeat(int id) { return type(id) == "repeat"; }
int json_quest::progress_max(int id) { return data.At(id).progress_max; }
const std::string& json_quest::progress_type(int id) { return data.At(id).progress_type; }
int json_quest::target_value(int id) { return data.At(id).target_value; }
std::string json_quest::reward_type(int id) { return pieces(data.At(id).reward, '_').front(); }

int json_quest::reward_id(int id) {
    const std::vector<std::string> parts = pieces(data.At(id).reward, '_');
    // "resource_12" gives 12. A reward without an underscore has one piece, and -1 says that it
    // names no id.
    return parts.size() < 2 ? -1 : tool::ToInt(parts[1]);
}

int json_quest::reward_amount(int id) { return data.At(id).reward_amount; }

}  // namespace orvanthal
