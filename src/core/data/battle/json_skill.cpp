/*
 * Keeps the table of battle skills and answers questions about them by id or by skill key. Load
 * passes each row to Set_data, which fills two shared stores: the rows by id, and an index from
 * skill key to id. A query by key first turns the key into an id and then takes the same path as a
 * query by id. Small helpers take a pointer to a field of SkillRow, so that one lookup serves many
 * getters. Load has to run before the queries find anything.
 */
#include "data/battle/json_skill.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {
namespace {

std::optional<std::vector<std::string>> readKeys(const Cells& cells, std::string_view column) {
    // A missing column gives no list at all, which is kept apart from a column whose list is
    // empty; keys() turns the former into nullptr.
    if (!cells.HasColumn(column)) return {};
    return cells.List(column);
}

SkillValue readValue(const Cells& cells, std::string_view column) {
    // The text is kept beside the number because the number alone can't tell "30%" from "0.3", and
    // Get_increase_type needs that difference.
    return {cells.Text(column), cells.Amount(column)};
}

const std::string& textOf(int id, std::string SkillRow::* field) {
    const SkillRow* row = json_skill::data.Find(id);
    return row ? row->*field : nothing;
}

const std::string& written(int id, SkillValue SkillRow::* field) {
    const SkillRow* row = json_skill::data.Find(id);
    return row ? (row->*field).text : nothing;
}

// Takes the parsed half of the value, where written() takes the text. For an unknown skill it
// gives -1, the same number that a fresh SkillValue starts with.
float number(int id, SkillValue SkillRow::* field) {
    const SkillRow* row = json_skill::data.Find(id);
    return row ? (row->*field).value : -1;
}

// Looks at the text and not at the number, so a written 0 counts as filled. At throws for an
// unknown id, unlike Find in the helpers above.
bool isFilled(int id, SkillValue SkillRow::* field) { return !(json_skill::data.At(id).*field).text.empty(); }

const std::vector<std::string>* keys(std::string_view skill_key,
                                     std::optional<std::vector<std::string>> SkillRow::* field) {
    const SkillRow* row = json_skill::data.Find(json_skill::Get_id(skill_key));
    // The pointer leads into the table's own row: callers read the list there and must not free
    // it. An unknown skill and a missing column both give nullptr.
    return row && row->*field ? &*(row->*field) : nullptr;
}

}  // namespace

void json_skill::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
    // Reports only a table that is still empty after all rows; trouble with a single row is
    // handled in Set_data.
    if (data.empty()) tool::tshow("!ERROR. JSON SKILL LOAD FAIL</color>");
}

void json_skill::Set_data(int id, const Cells& cells) {
    SkillRow* row = data.Add(id);
    // Add gives no row for an id that is already taken. The earlier skill stays as it is, and the
    // key of the repeated row never reaches the index.
    if (!row) return cells.LogRepeated("! ERROR. DUPLICATED SKILL ID : ", id);
    cells.Need({"skill_key"});
    row->skill_key = cells.Text("skill_key");
    row->skill_type = cells.Text("skill_type");
    row->skill_group = cells.Text("skill_group");
    row->target_enemy_key = readKeys(cells, "target_enemy_key");
    row->target_tower_key = readKeys(cells, "target_tower_key");
    row->target_stat_key = cells.Text("target_stat_key");
    row->target_boss = cells.Has("target_boss");
    row->condition = cells.Text("condition");
    row->amount = readValue(cells, "amount");
    row->duration = readValue(cells, "duration");
    row->chance = readValue(cells, "chance");
    row->cool_sec = readValue(cells, "cool_sec");
    row->to_enemy = cells.Text("to_enemy");
    row->desc_id = cells.Whole("label_desc_id", 0);
    // The index is filled last, with the key just read. When the key is refused, the row is
    // already in the table under its id.
    if (!id_bySkillKey.Add(row->skill_key, id)) cells.RefuseRepeated("", row->skill_key);
}

int json_skill::Get_id(std::string_view skill_key) {
    const int* id = id_bySkillKey.Find(skill_key);
    // Queries by key hand this -1 on to the lookup by id, which finds no row and gives the
    // fallback value. That works as long as no skill in the table has the id -1.
    return id ? *id : -1;
}

bool json_skill::Is_validSkillKey(std::string_view skill_key) { return id_bySkillKey.Contains(skill_key); }

const std::string& json_skill::Get_skillKey(int id) { return textOf(id, &SkillRow::skill_key); }
const std::string& json_skill::Get_skillType(int id) { return textOf(id, &SkillRow::skill_type); }
const std::string& json_skill::Get_skillType(std::string_view key) { return Get_skillType(Get_id(key)); }
const std::string& json_skill::Get_skillGroup(int id) { return textOf(id, &SkillRow::skill_group); }
const std::string& json_skill::Get_skillGroup(std::string_view key) { return Get_skillGroup(Get_id(key)); }
const std::string& json_skill::Get_targetStatKey(int id) { return textOf(id, &SkillRow::target_stat_key); }
const std::string& json_skill::Get_toEnemyKey(int id) { return textOf(id, &SkillRow::to_enemy); }
const std::string& json_skill::Get_toEnemyKey(std::string_view key) { return Get_toEnemyKey(Get_id(key)); }

bool json_skill::Is_targetIncludeBoss(std::string_view skill_key) {
    const SkillRow* row = data.Find(Get_id(skill_key));
    return row && row->target_boss;
}

// Each pair below reads one field: the version with a key only finds the id and calls the other.
const std::string& json_skill::Get_strAmount(int id) { return written(id, &SkillRow::amount); }
const std::string& json_skill::Get_strAmount(std::string_view key) { return Get_strAmount(Get_id(key)); }
const std::string& json_skill::Get_strDuration(int id) { return written(id, &SkillRow::duration); }
const std::string& json_skill::Get_strDuration(std::string_view key) { return Get_strDuration(Get_id(key)); }
const std::string& json_skill::Get_strCool(int id) { return written(id, &SkillRow::cool_sec); }
const std::string& json_skill::Get_strCool(std::string_view key) { return Get_strCool(Get_id(key)); }
const std::string& json_skill::Get_strChance(int id) { return written(id, &SkillRow::chance); }
const std::string& json_skill::Get_strChance(std::string_view key) { return Get_strChance(Get_id(key)); }

float json_skill::Get_amount(int id) { return number(id, &SkillRow::amount); }
float json_skill::Get_amount(std::string_view key) { return Get_amount(Get_id(key)); }
float json_skill::Get_duration(int id) { return number(id, &SkillRow::duration); }
float json_skill::Get_duration(std::string_view key) { return Get_duration(Get_id(key)); }
float json_skill::Get_cool(int id) { return number(id, &SkillRow::cool_sec); }
float json_skill::Get_cool(std::string_view key) { return Get_cool(Get_id(key)); }
float json_skill::Get_chance(int id) { return number(id, &SkillRow::chance); }
float json_skill::Get_chance(std::string_view key) { return Get_chance(Get_id(key)); }

std::string json_skill::Get_increase_type(int id) {
    // Without this check an unknown id would give an empty text, which has no percent sign and
    // would pass for "amount".
    if (!data.Contains(id)) return "";
    // "30%" gives "rate" and "5" gives "amount". A known skill with an empty amount cell also
    // gives "amount".
    return Get_strAmount(id).find('%') == std::string::npos ? "amount" : "rate";
}
std::string json_skill::Get_increase_type(std::string_view key) { return Get_increase_type(Get_id(key)); }

bool json_skill::Is_amount(int id) { return isFilled(id, &SkillRow::amount); }
bool json_skill::Is_duration(int id) { return isFilled(id, &SkillRow::duration); }
bool json_skill::Is_cool(int id) { return isFilled(id, &SkillRow::cool_sec); }
bool json_skill::Is_chance(int id) { return isFilled(id, &SkillRow::chance); }

const std::string& json_skill::GetRaw_condition(int id) { return data.At(id).condition; }
const std::string& json_skill::GetRaw_condition(std::string_view skill_key) {
    // The key is checked here so that the exception names it. Otherwise Get_id would give -1, and
    // data.At would throw about that number instead.
    if (!Is_validSkillKey(skill_key)) throw MissingKey("skill", skill_key);
    return GetRaw_condition(Get_id(skill_key));
}

const std::string& json_skill::Get_desc(int id) {
    const SkillRow* row = data.Find(id);
    // A row whose label cell gives no number also has 0 here, so it shows the same text as an
    // unknown skill.
    const int desc_id = row ? row->desc_id : 0;
    return json::strUI(desc_id);
}
const std::string& json_skill::Get_desc(std::string_view skill_key) { return Get_desc(Get_id(skill_key)); }

const std::vector<std::string>* json_skill::Get_targetEnemyKeys(std::string_view skill_key) {
    return keys(skill_key, &SkillRow::target_enemy_key);
}

const std::vector<std::string>* json_skill::Get_targetTowerKeys(std::string_view skill_key) {
    return keys(skill_key, &SkillRow::target_tower_key);
}

std::string json_skill::GetCodeError(std::string_view text) { return tool::GetStrCodeError_forUI(text); }

}  // namespace orvanthal
