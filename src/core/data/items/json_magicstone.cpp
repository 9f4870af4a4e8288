/*
 * Loads the magic stones and answers lookups by stone id, by grade and by attribute. Set_data
 * stores each row and adds its id to the list of its attribute. The keys of the grades are kept as
 * text: json_unit_upgrade finds the upgrade behind a key, while skill_type judges the kind from
 * the key's wording alone.
 */
#include "data/items/json_magicstone.h"

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/json.h"

namespace orvanthal {

void json_magicstone::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_magicstone::Set_data(int id, const Cells& cells) {
    MagicstoneRow* row = data.Add(id);
    if (!row) return cells.LogRepeated("! ERROR. duplicated ui id : ", id);
    // Comes after the check for a repeated id, so a row that is skipped is not examined for
    // missing cells.
    cells.Need({"attribute", "stat_key", "stat_amount"});
    row->attribute = cells.Text("attribute");
    row->attribute_name_id = cells.Whole("attribute_name_id", 0);
    row->stat_key = cells.TextWithoutBlanks("stat_key");
    // The number is taken from the text without blanks, while the share test below reads the cell
    // by its name.
    row->stat_amount = cells.AmountIn("stat_amount", cells.TextWithoutBlanks("stat_amount"));
    row->isRate = cells.IsShare("stat_amount");
    row->name_id = cells.Whole("label_name_id", -1);
    row->grade.Read(cells, "grade_");
    row->target_tower_key = cells.List("target_tower_key");
    // A repeated id has already left the method, so each id is listed once, in the order of the
    // sheet.
    ids_byAttributeTypes[row->attribute].push_back(id);
}

const std::string& json_magicstone::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_magicstone::attribute(int id) { return data.At(id).attribute; }
const std::string& json_magicstone::Get_attributeType(int id) { return attribute(id); }
const std::string& json_magicstone::attribute_name(int id) {
    return json::strUI(data.At(id).attribute_name_id);
}

const std::vector<int>& json_magicstone::getIds_byAttributeType(std::string_view attributeType) {
    if (const std::vector<int>* ids = ids_byAttributeTypes.Find(attributeType)) return *ids;
    throw MissingKey("magicstone", attributeType);
}

const std::string& json_magicstone::stat_key(int id) { return data.At(id).stat_key; }
float json_magicstone::stat_amount(int id) { return data.At(id).stat_amount; }
std::string json_magicstone::increase_type(int id) { return data.At(id).isRate ? "rate" : "amount"; }

const std::vector<std::string>& json_magicstone::target_tower_keys(int id) {
    return data.At(id).target_tower_key;
}

std::vector<int> json_magicstone::target_tower_ids(int id) {
    return json_unit::Get_targetIds(target_tower_keys(id));
}

const std::string& json_magicstone::skill_key(int id, int grade_id) { return data.At(id).grade.At(grade_id); }

// Looks up with Find and returns a text for the UI in place of a missing key, built from the
// stone's id or, if the stone exists, from the grade. That text is made on the spot, hence the
// return by value.
std::string json_magicstone::Get_skillKey(int id, int grade_id) {
    const MagicstoneRow* row = data.Find(id);
    if (!row) return tool::GetStrCodeError_forUI(std::to_string(id));
    const std::string* key = row->grade.Find(grade_id);
    return key ? *key : tool::GetStrCodeError_forUI(std::to_string(grade_id));
}

int json_magicstone::upgrade_id_by_grade(int id, int grade_id) {
    // Uses skill_key so that an error text from Get_skillKey is not looked up as an upgrade key.
    return json_unit_upgrade::Get_id(skill_key(id, grade_id));
}

std::string json_magicstone::skill_type(int id, int grade_id) {
    const std::string* key = data.At(id).grade.Find(grade_id);
    // "upgrade" is tested first, so a key such as "upgrade_skill_1" counts as an upgrade. A
    // missing grade, or a key with neither word, ends up as "stat".
    if (key && key->find("upgrade") != std::string::npos) return "upgrade";
    return key && key->find("skill") != std::string::npos ? "skill" : "stat";
}

}  // namespace orvanthal
