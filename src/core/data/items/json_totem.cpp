/*
 * Reads the totems and takes their stat and buff cells apart. Such a cell holds a type and an
 * amount joined by an underscore; the row keeps it whole, and the getters split it anew at each
 * call. A malformed cell therefore shows up when its amount is asked for, not while loading.
 */
#include "data/items/json_totem.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/pieces.h"

namespace orvanthal {
namespace {

// The amount of "atk_12.5".
std::string amount(const std::string& cell) {
    // "atk_12.5" gives "atk" and "12.5". A cell without an underscore has one piece and throws.
    const std::vector<std::string> parts = pieces(cell, '_');
    if (parts.size() < 2) throw MissingKey("totem amounts", cell);
    return parts[1];
}

}  // namespace

void json_totem::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_totem::Set_data(int id, const Cells& cells) {
    TotemRow* row = data.Add(id);
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    row->stat = cells.Text("stat");
    row->level_id_max = cells.Whole("levelid_max", -1);
    row->grade.Read(cells, "grade_");
    row->name_id = cells.Whole("label_name_id", 0);
}

const std::string& json_totem::name(int id) { return json::strUI(data.At(id).name_id); }
std::string json_totem::stat_type(int id) { return pieces(data.At(id).stat, '_').front(); }
float json_totem::stat_amount(int id) { return tool::ToFloat(amount(data.At(id).stat)); }
std::string json_totem::level_reward_type(int id) { return stat_type(id); }
std::string json_totem::buff_type(int id, int buff_id) {
    return pieces(data.At(id).grade.At(buff_id), '_').front();
}
// Stays a text, unlike stat_amount: "atk_10%" gives "10%" with its sign.
std::string json_totem::buff_amount(int id, int buff_id) { return amount(data.At(id).grade.At(buff_id)); }
int json_totem::levelId_max(int id) { return data.At(id).level_id_max; }

}  // namespace orvanthal
