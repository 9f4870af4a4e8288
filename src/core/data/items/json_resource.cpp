/*
 * Reads the resource rows into one table by id and, in the same pass, files each id in a list by
 * its type and in indexes by its key and its code. Callers that hold a key turn it into an id
 * first; the other getters read the row straight from the table. Names and descriptions are kept
 * as numbers and looked up at each call, so the texts have to be loaded by then.
 */
#include "data/items/json_resource.h"

#include <tuple>

#include "data/json.h"
#include "data/reading/Cells.h"
#include "data/reading/pieces.h"

namespace orvanthal {
namespace {

// "3~5" and "3-5" are ranges; a plain number is both ends.
std::pair<int, int> readRange(const Cells& cells, std::string_view column) {
    // The tilde is tried first, so a cell with both signs is split there. "3~5" gives 3 and 5;
    // anything after a second separator is ignored.
    const std::string text = cells.Text(column);
    for (const char separator : {'~', '-'}) {
        if (text.find(separator) == std::string::npos) continue;
        const std::vector<std::string> ends = pieces(text, separator);
        return {cells.WholeIn(column, ends[0]), cells.WholeIn(column, ends[1])};
    }
    // An empty cell reads as 0, which makes both ends 0.
    const int number = cells.Whole(column, 0);
    return {number, number};
}

std::vector<std::string> keysOf(const std::vector<int>& ids) {
    std::vector<std::string> keys;
    for (const int id : ids) keys.push_back(json_resource::key(id));
    return keys;
}

}  // namespace

void json_resource::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_resource::Set_data(int id, const Cells& cells) {
    ResourceRow* row = data.Add(id);
    // Leaves before anything is filed: the first row with an id stays, and the lists and indexes
    // don't get the id again.
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    cells.Need({"key"});
    row->key = cells.Text("key");
    row->type = cells.Text("type");
    row->fusion_price = cells.Whole("fusion_price", -1);
    row->fusion_result = cells.Text("fusion_result");
    row->result_amount = cells.Text("result_amount");
    // The cell is kept twice, as written for showing and as two numbers for reckoning: "3" gives 3
    // and 3.
    std::tie(row->result_min, row->result_max) = readRange(cells, "result_amount");
    row->reward_item_id = cells.Text("reward_item_id");
    row->reward_type = cells.Text("reward_type");
    row->name_id = cells.Whole("label_name_id", -1);
    row->desc_id = cells.Whole("label_desc_id", -1);

    if (row->type == "material") material_ids.push_back(id);
    if (row->type == "box") box_ids.push_back(id);
    if (row->type == "item") item_ids.push_back(id);
    if (row->type == "resource") resource_ids.push_back(id);
    if (row->type == "element") element_ids.push_back(id);
    // Decided by the key and not the type, so a powder can stand in a type's list as well.
    if (row->key.find("powder") != std::string::npos) powder_ids.push_back(id);
    // A repeated key is refused, not just logged like a repeated id, because id() can lead to one
    // row only.
    if (!ids_byKey.Add(row->key, id)) cells.RefuseRepeated("", row->key);
    const std::string code = cells.Text("diroz_code");
    // The code is optional. Empty ones are left out of the index, or the second row without a code
    // would count as a repeat.
    if (!code.empty() && !ids_byDirozCode.Add(code, id)) cells.RefuseRepeated("", code);
}

int json_resource::id(std::string_view key) {
    if (const int* id = ids_byKey.Find(key)) return *id;
    throw MissingKey("resource", key);
}

const std::string& json_resource::key(int id) { return data.At(id).key; }
const std::string& json_resource::type(int id) { return data.At(id).type; }
const std::string& json_resource::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_resource::name(std::string_view key) { return name(id(key)); }
const std::string& json_resource::desc(int id) { return json::strUI(data.At(id).desc_id); }
// Only the result decides; the price isn't looked at and may still be -1.
bool json_resource::isAbleToFusion(int id) { return !data.At(id).fusion_result.empty(); }
const std::string& json_resource::fusion_result(int id) { return data.At(id).fusion_result; }
int json_resource::fusion_price(int id) { return data.At(id).fusion_price; }
const std::string& json_resource::Get_result_amount(int id) { return data.At(id).result_amount; }
int json_resource::Get_result_amount_min(int id) { return data.At(id).result_min; }
int json_resource::Get_result_amount_max(int id) { return data.At(id).result_max; }
const std::string& json_resource::reward_type(int id) { return data.At(id).reward_type; }

std::vector<std::string> json_resource::item_keys() { return keysOf(item_ids); }
std::vector<std::string> json_resource::material_keys() { return keysOf(material_ids); }
std::vector<std::string> json_resource::box_keys() { return keysOf(box_ids); }

std::vector<std::string> json_resource::resource_keys_all() {
    std::vector<std::string> keys;
    // Goes through the key index and not the lists, so resources whose type has no list are
    // included.
    for (const auto& [key, id] : ids_byKey) keys.push_back(key);
    return keys;
}

}  // namespace orvanthal
