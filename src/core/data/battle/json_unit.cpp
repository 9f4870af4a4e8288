/*
 * Loads the towers and life towers and answers questions about them by id or by tower key. Load
 * passes each row to Set_data, which has readUnit build a UnitRow, stores it by id, sorts the id
 * into one of two lists by type, and enters the tower key in an index. One table of stats links
 * the key, the column and the field of each float stat, and both reading and lookup by key go
 * through it. Load has to run first: many getters throw for an id that isn't in the table.
 */
#include "data/battle/json_unit.h"

#include <algorithm>

#include "app/config/configs.h"
#include "app/tool/tool_stat.h"
#include "data/json.h"
#include "data/reading/pieces.h"

namespace orvanthal {
namespace {

// The stats of a tower: their keys in the game, their columns in the table.
struct Stat {
    // The name that the game asks for in Get_stat_amount and Get_stat_keys.
    std::string_view key;
    // The heading in the sheet, used only while a row is read.
    std::string_view column;
    // Points to a float member of UnitRow, so a loop can read or write the stat without naming it.
    float UnitRow::* field;
};
// Key and column differ for three stats: cool_atk is read from "atk_cool", critical_rate from
// "crit_chance" and enemy_slow_amount from "enemy_slow". A new float in UnitRow needs an entry
// here; without one it stays 0 after loading and can't be found by its key.
constexpr Stat stats[] = {{"hp", "hp", &UnitRow::hp},
                          {"atk", "atk", &UnitRow::atk},
                          {"range", "range", &UnitRow::range},
                          {"cool_atk", "atk_cool", &UnitRow::cool_atk},
                          {"move_speed", "move_speed", &UnitRow::move_speed},
                          {"cool_produce", "cool_produce", &UnitRow::cool_produce},
                          {"cool_install", "cool_install", &UnitRow::cool_install},
                          {"cool_spawn", "cool_spawn", &UnitRow::cool_spawn},
                          {"critical_rate", "crit_chance", &UnitRow::critical_rate},
                          {"enemy_slow_amount", "enemy_slow", &UnitRow::enemy_slow_amount},
                          {"stun", "stun", &UnitRow::stun},
                          {"produce_life", "produce_life", &UnitRow::produce_life},
                          {"bounce_chance", "bounce_chance", &UnitRow::bounce_chance},
                          {"bullet_count", "bullet_count", &UnitRow::bullet_count},
                          {"atk_double_chance", "atk_double_chance", &UnitRow::atk_double_chance},
                          {"splash_radius", "splash_radius", &UnitRow::splash_radius},
                          {"hit_radius", "hit_radius", &UnitRow::hit_radius},
                          {"bullet_speed", "bullet_speed", &UnitRow::bullet_speed},
                          {"ice", "ice", &UnitRow::ice}};

// Nothing for a stat that towers don't have.
std::optional<float> findStat(const UnitRow& row, std::string_view key) {
    // This stat is a whole number, so it doesn't fit the table of float members and is handled on
    // its own.
    if (key == "enemy_count") return static_cast<float>(row.enemy_count);
    for (const Stat& stat : stats) {
        if (stat.key == key) return row.*stat.field;
    }
    // An empty result means that the key is unknown. A known stat that this tower lacks still
    // comes back with its stored number, -1.
    return {};
}

void readUpgrades(UnitRow& row, const Cells& cells) {
    // Slots count from 0: the first one reads "upgrade_0", "upgrade_0_target", "price_upgrade_0"
    // and "upgrade_max_0".
    for (size_t i = 0; i < row.upgrade.size(); ++i) {
        const std::string slot = std::to_string(i);
        row.upgrade[i] = {cells.Text("upgrade_" + slot), cells.Text("upgrade_" + slot + "_target"),
                          cells.Whole("price_upgrade_" + slot, -1), cells.Whole("upgrade_max_" + slot, -1)};
        if (row.upgrade[i].target.empty()) continue;
        // The slot keeps its target text whole, while the pieces are gathered in buffTargets in
        // the order they first appear. Slots with "a,b" and "b,c" give a, b, c. The word "all" is
        // gathered like a tower key.
        for (std::string& target : pieces(row.upgrade[i].target, ',')) {
            const auto known = std::find(row.buffTargets.begin(), row.buffTargets.end(), target);
            if (known == row.buffTargets.end()) row.buffTargets.push_back(std::move(target));
        }
    }
}

UnitRow readUnit(const Cells& cells) {
    // The braces set the numbers and flags to zero before the cells are read.
    UnitRow row{};
    for (const Stat& stat : stats) row.*stat.field = cells.Amount(stat.column);
    row.enemy_count = cells.Whole("enemy_count", 0);

    row.knockback = cells.Has("knockback");
    row.is_obstacle = cells.Has("obstacle");
    row.is_penetration = cells.Has("penetration");
    row.explosion = cells.Has("self_explosion");
    row.target_air = cells.Has("target_air");
    row.target_ground = cells.Has("target_ground");
    row.target_underground = cells.Has("target_underground");

    // Here -1 stands for no value, since 0 could be a real one. The two counts, enemy_count and
    // buff_count, fall back to 0 instead, and so do the label ids below.
    row.dir = cells.Whole("dir", -1);
    row.deck_id = cells.Whole("deck_id", -1);
    row.part_slot = cells.Whole("part_slot", -1);
    row.level_id_max = cells.Whole("level_id_max", -1);
    row.price_install = cells.Whole("price_install", -1);
    row.limit_install = cells.Whole("limit_install", -1);
    row.place = cells.Whole("place", -1);
    row.place_width = cells.Whole("place_width", -1);
    row.gacha_level = cells.Whole("gacha_level", -1);
    row.buff_count = cells.Whole("buff", 0);

    row.tower_key = cells.Text("tower_key");
    row.range_type = cells.Text("range_type");
    row.type = cells.Text("type");
    row.target_count = cells.Text("target_count");
    // The column "grade" is a text of its own, apart from the numbered columns that begin with
    // "grade_" and are read next.
    row.grade_buff_ids = cells.Text("grade");

    row.grade.Read(cells, "grade_");
    row.upgrade_level = cells.Text("upgrade_level");
    readUpgrades(row, cells);

    row.name_id = cells.Whole("label_name_id", 0);
    row.desc_id = cells.Whole("label_desc_id", 0);
    return row;
}

}  // namespace

void json_unit::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

// A row with a repeated id is left out, but its key is still entered. If id 5 comes first with key
// "a" and again with key "b", both keys lead to 5, whose row says "a". IsValid_towerKey depends on
// that difference.
void json_unit::Set_data(int id, const Cells& cells) {
    if (data.Contains(id)) {
        cells.LogRepeated("! ERROR. DUPLICATED UNIT ID : ", id);
    } else {
        // Add can be dereferenced at once because the branch above has ruled out a repeated id.
        const UnitRow& row = *data.Add(id, readUnit(cells));
        (row.type == "lifetower" ? ids_lifetower : ids_unit).push_back(id);
    }
    const std::string key = cells.Text("tower_key");
    // A repeated key is only logged. Its row, if the id was new, stays in the table and can be
    // reached by id.
    if (!ids_byTowerKey.Add(key, id)) cells.LogRepeated("! ERROR. duplicated tower key : ", key);
}

// These getters throw for an unknown id. A stat that the tower lacks comes back as -1, so callers
// have to check the sign before they calculate with it.
float json_unit::hp(int id) { return data.At(id).hp; }
float json_unit::atk(int id) { return data.At(id).atk; }
float json_unit::range(int id) { return data.At(id).range; }
float json_unit::cool_atk(int id) { return data.At(id).cool_atk; }
float json_unit::cool_spawn(int id) { return data.At(id).cool_spawn; }
float json_unit::cool_produce(int id) { return data.At(id).cool_produce; }
float json_unit::cool_install(int id) { return data.At(id).cool_install; }
float json_unit::move_speed(int id) { return data.At(id).move_speed; }
float json_unit::critical_rate(int id) { return data.At(id).critical_rate; }
float json_unit::splash_radius(int id) { return data.At(id).splash_radius; }
float json_unit::Get_hitRadius(int id) { return data.At(id).hit_radius; }
float json_unit::bullet_speed(int id) { return data.At(id).bullet_speed; }
float json_unit::bullet_count(int id) { return data.At(id).bullet_count; }
float json_unit::atk_double_chance(int id) { return data.At(id).atk_double_chance; }
float json_unit::produce_life(int id) { return data.At(id).produce_life; }
float json_unit::enemy_slow_amount(int id) { return data.At(id).enemy_slow_amount; }
float json_unit::bounce_chance(int id) { return data.At(id).bounce_chance; }
float json_unit::ice(int id) { return data.At(id).ice; }
// Turns the -1 of a tower without stun into 0.
float json_unit::stun(int id) { return std::max(0.0f, data.At(id).stun); }
int json_unit::enemy_count(int id) { return data.At(id).enemy_count; }

std::vector<std::string> json_unit::Get_stat_keys(int id) {
    const UnitRow& row = data.At(id);
    std::vector<std::string> keys;
    for (const std::string_view key : tool_stat::keys_all) {
        // Leaves out stats of 0 or -1, and also keys in keys_all that towers don't know, which
        // value_or turns into 0.
        if (findStat(row, key).value_or(0) > 0) keys.emplace_back(key);
    }
    return keys;
}

float json_unit::Get_stat_amount(int id, std::string_view stat_key) {
    // A stat that the tower lacks is still returned, as -1; only a key that no tower has leads to
    // the exception below.
    if (const std::optional<float> amount = findStat(data.At(id), stat_key)) return *amount;
    throw MissingKey("unit", stat_key);
}

int json_unit::limit_install_count(int id) { return data.At(id).limit_install; }
int json_unit::price_spawn(int id) { return data.At(id).price_install; }
int json_unit::part_slot_count(int id) { return data.At(id).part_slot; }
int json_unit::place_width(int id) { return data.At(id).place_width; }
int json_unit::levelId_max(int id) { return data.At(id).level_id_max; }
int json_unit::dirWay(int id) { return data.At(id).dir; }
// A tower without directions has -1 here, so the test is for a number above 0.
bool json_unit::Has_direction(int id) { return data.At(id).dir > 0; }
const std::string& json_unit::range_type(int id) { return data.At(id).range_type; }
const std::string& json_unit::type(int id) { return data.At(id).type; }
bool json_unit::Is_obstacle(int id) { return data.At(id).is_obstacle; }
bool json_unit::IsSelfExplosion(int id) { return data.At(id).explosion; }
bool json_unit::Has_knockback(int id) { return data.At(id).knockback; }

bool json_unit::IsTarget_air(int id) { return data.At(id).target_air; }
bool json_unit::IsTarget_ground(int id) { return data.At(id).target_ground; }
bool json_unit::IsTarget_underground(int id) { return data.At(id).target_underground; }

std::vector<std::string> json_unit::target_type(int id) {
    const UnitRow& row = data.At(id);
    std::vector<std::string> types;
    // The words come in a fixed order: air, ground, underground. A tower that reaches none of them
    // gives an empty list.
    if (row.target_air) types.emplace_back("air");
    if (row.target_ground) types.emplace_back("ground");
    if (row.target_underground) types.emplace_back("underground");
    return types;
}

const std::string& json_unit::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_unit::name(std::string_view tower_key) { return name(Get_id(tower_key)); }
const std::string& json_unit::desc(int id) { return json::strUI(data.At(id).desc_id); }

const std::string& json_unit::tower_key(int id) {
    // Uses Find where its neighbours use At, so an unknown id gives an empty text and no
    // exception.
    const UnitRow* row = data.Find(id);
    return row ? row->tower_key : nothing;
}

int json_unit::Get_id(std::string_view tower_key) {
    if (const int* id = ids_byTowerKey.Find(tower_key)) return *id;
    // Unlike json_skill::Get_id, which gives -1, an unknown key throws here, and so does name()
    // when it is called with such a key.
    throw MissingKey("unit", tower_key);
}

// The key of a row that was left out leads to a tower with another key: it is no valid one.
bool json_unit::IsValid_towerKey(std::string_view tower_key) {
    const int* id = ids_byTowerKey.Find(tower_key);
    // With the keys "a" and "b" both leading to the row of "a", only "a" passes.
    return id && data.At(*id).tower_key == tower_key;
}

std::vector<std::string> json_unit::Get_towerKeysAll() {
    std::vector<std::string> keys;
    for (const auto& [key, id] : ids_byTowerKey) {
        // The index may hold keys of rows that were left out, so each is checked before it is
        // listed.
        if (IsValid_towerKey(key)) keys.push_back(key);
    }
    return keys;
}

std::vector<int> json_unit::ids_all() { return data.Ids(); }

std::vector<int> json_unit::Get_targetIds(const std::vector<std::string>& tower_keys) {
    std::vector<int> ids;
    for (const std::string& key : tower_keys) {
        // A tower key is tried before the word "all". A key that is named twice gives its id
        // twice, and the ids keep the order of the list.
        if (const int* id = ids_byTowerKey.Find(key)) {
            ids.push_back(*id);
        } else if (key == "all") {
            ids.push_back(configs::ID_ALL);
        }
    }
    return ids;
}

int json_unit::Get_buffCount(int id) { return data.At(id).buff_count; }

const std::vector<std::string>* json_unit::Get_buffTargetTowers(int id) {
    const UnitRow& row = data.At(id);
    // The buff count decides, not the list: a tower with a count of 0 gives nullptr even if its
    // slots name targets, and a buff tower may give an empty list. The pointer leads into the
    // stored row, so callers don't own it.
    return row.buff_count > 0 ? &row.buffTargets : nullptr;
}

}  // namespace orvanthal
