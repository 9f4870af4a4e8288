/*
 * Reads the enemies from a sheet into a table by id, with a second index from enemy key to id, and
 * answers what each one can do. Load fills both and has to run before any lookup. There are two
 * kinds of getters: those that use Find give a neutral answer for an unknown id, while those that
 * use At need an id that is in the table. Spawn cells are taken apart once at loading, so that a
 * battle only reads finished rules.
 */
#include "data/battle/json_enemy.h"

#include "data/json.h"
#include "data/reading/Cells.h"
#include "data/reading/pieces.h"

namespace orvanthal {
namespace {

// The pointer to member picks the field, so one function serves all the yes-or-no abilities.
bool has(int id, bool EnemyRow::* ability) {
    const EnemyRow* row = json_enemy::data.Find(id);
    return row && row->*ability;
}

// Abilities kept as text count as present when the text is not empty.
bool has(int id, std::string EnemyRow::* ability) {
    const EnemyRow* row = json_enemy::data.Find(id);
    return row && !(row->*ability).empty();
}

// "orc_3", "orc_3_50%"; for the timing "hit" the number of hits stands first. When an enemy could spawn at
// several times, its death comes first, then hits. Nothing for a cell that is too short.
std::optional<SpawnRule> readSpawn(const Cells& cells) {
    for (const std::string timing : {"die", "hit", "born"}) {
        const std::string column = "spawn_" + timing;
        if (!cells.Has(column)) continue;
        std::vector<std::string> parts = pieces(cells.Text(column), '_');
        SpawnRule rule;
        rule.timing = timing;
        // Taking the number of hits off the front leaves the same layout as for the other timings:
        // "3_orc_2_50%" gives 3 hits, then "orc", 2 and "50%".
        if (timing == "hit") {
            rule.hits = cells.WholeIn(column, parts.front());
            parts.erase(parts.begin());
        }
        // Counted after the hits are gone, so "3_orc" under "hit" is too short: only "orc" is
        // left.
        if (parts.size() < 2) {
            cells.Complain(column, "an enemy and a number are needed");
            return std::nullopt;
        }
        // The cell was split at each underscore, so an enemy key used here must not hold one:
        // "big_orc_3" would give the enemy "big" and read "orc" as the count.
        rule.enemy_key = parts[0];
        rule.count = cells.WholeIn(column, parts[1]);
        if (parts.size() > 2) rule.hp_rate = cells.AmountIn(column, parts[2]);
        return rule;
    }
    // No column was filled: the empty timing says that the enemy spawns nothing. This differs from
    // the nullopt above, which marks a cell that could not be read.
    return SpawnRule();
}

}  // namespace

void json_enemy::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_enemy::Set_data(int id, const Cells& cells) {
    EnemyRow* row = data.Add(id);
    // As the row is written right below, this relies on RefuseRepeated not returning for an id
    // that is already taken.
    if (!row) cells.RefuseRepeated("", id);
    row->enemy_key = cells.Text("enemy_key");
    row->name_id = cells.Whole("label_name_id", 0);
    row->desc_id = cells.Whole("label_desc_id", 0);
    row->desc_speed_id = cells.Whole("label_desc_speed_id", 0);
    row->desc_hp_id = cells.Whole("label_desc_hp_id", 0);
    row->tp_weight = cells.Decimal("tp_weight");
    row->range = cells.Amount("range");
    // The sheet gives speeds in tenths: 12 becomes 1.2.
    row->move_speed = cells.Amount("move_speed") * 0.1f;
    row->atk_weight = cells.Amount("atk_weight");
    row->hp_weight = cells.Amount("hp_weight");
    row->cool_atk = cells.Amount("cool_atk");

    row->refraction = cells.Text("refraction");
    row->boss = cells.Has("boss");
    row->air = cells.Has("air");
    row->underground = cells.Has("underground");
    row->phase = cells.Has("phase");
    row->shift = cells.Has("shift");
    row->cloaking = cells.Has("cloaking");
    row->passive_cloaking = cells.Has("passive_cloaking");
    row->egg = cells.Has("egg");
    // One cell gives both the ability and its size; the slowdown below is read in the same way.
    row->group = cells.Has("group");
    row->group_count = cells.Whole("group", 0);
    row->teleport = cells.Text("teleport");
    row->spawn = readSpawn(cells);
    row->heal = cells.Text("heal");
    row->slowdown = cells.Has("slowdown");
    row->slowdown_amount = cells.Amount("slowdown");
    row->shoot = cells.Text("shoot");
    Set_resistances(*row, cells);
    row->penetration = cells.Has("penetration");
    row->skill = cells.List("skill");
    // Keys must be as unique as ids, because Get_id can give only one id for a key.
    if (!ids_byEnemyKey.Add(row->enemy_key, id)) cells.RefuseRepeated("", row->enemy_key);
}

const std::string& json_enemy::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_enemy::desc(int id) { return json::strUI(data.At(id).desc_id); }
const std::string& json_enemy::desc_move_speed(int id) { return json::strUI(data.At(id).desc_speed_id); }
const std::string& json_enemy::desc_hp(int id) { return json::strUI(data.At(id).desc_hp_id); }
float json_enemy::range(int id) { return data.At(id).range; }
float json_enemy::move_speed(int id) { return data.At(id).move_speed; }
float json_enemy::atk_weight(int id) { return data.At(id).atk_weight; }
float json_enemy::hp_weight(int id) { return data.At(id).hp_weight; }
float json_enemy::cool_attack(int id) { return data.At(id).cool_atk; }
const std::vector<std::string>& json_enemy::skills(int id) { return data.At(id).skill; }
const std::string& json_enemy::Get_enemyKey(int id) { return data.At(id).enemy_key; }

int json_enemy::Get_id(std::string_view enemy_key) {
    const int* id = ids_byEnemyKey.Find(enemy_key);
    return id ? *id : -1;
}

bool json_enemy::Is_validEnemyKey(std::string_view enemy_key) { return ids_byEnemyKey.Contains(enemy_key); }

bool json_enemy::Is_boss(int id) { return has(id, &EnemyRow::boss); }
bool json_enemy::Has_teleport(int id) { return has(id, &EnemyRow::teleport); }
bool json_enemy::Has_refraction(int id) { return has(id, &EnemyRow::refraction); }
bool json_enemy::Has_penetration(int id) { return has(id, &EnemyRow::penetration); }
bool json_enemy::Has_phase(int id) { return has(id, &EnemyRow::phase); }
bool json_enemy::Has_shift(int id) { return has(id, &EnemyRow::shift); }
bool json_enemy::Has_cloaking(int id) { return has(id, &EnemyRow::cloaking); }
bool json_enemy::Has_passive_cloaking(int id) { return has(id, &EnemyRow::passive_cloaking); }
bool json_enemy::Has_egg(int id) { return has(id, &EnemyRow::egg); }
bool json_enemy::Has_group(int id) { return has(id, &EnemyRow::group); }
bool json_enemy::Has_heal(int id) { return has(id, &EnemyRow::heal); }
bool json_enemy::Has_shoot(int id) { return has(id, &EnemyRow::shoot); }
bool json_enemy::Has_slowdown(int id) { return has(id, &EnemyRow::slowdown); }

bool json_enemy::Has_spawn(int id) {
    const EnemyRow* row = data.Find(id);
    // An unreadable rule counts as a spawn too, so a yes here does not promise a usable rule:
    // Get_spawn_enemy throws for such a row. Only an unknown id or an empty timing gives false.
    return row && (!row->spawn || !row->spawn->timing.empty());
}

const std::string& json_enemy::Get_moveType(int id) {
    // The result is a reference, so the words have to outlive the call.
    static const std::string air = "air";
    static const std::string underground = "underground";
    static const std::string ground = "ground";
    // Air wins when a row has both marks. An unknown id fails both questions and counts as
    // "ground".
    if (has(id, &EnemyRow::air)) return air;
    return has(id, &EnemyRow::underground) ? underground : ground;
}

const std::string& json_enemy::Get_rawTeleport(int id) {
    const EnemyRow* row = data.Find(id);
    return row ? row->teleport : nothing;
}

const std::string& json_enemy::Get_rawHeal(int id) { return data.At(id).heal; }
const std::string& json_enemy::Get_shootTarget(int id) { return data.At(id).shoot; }
float json_enemy::Get_amountSlowdown(int id) { return data.At(id).slowdown_amount; }

const std::string& json_enemy::Get_refraction(int id) {
    const EnemyRow* row = data.Find(id);
    return row ? row->refraction : nothing;
}

int json_enemy::Get_groupCount(int id) {
    const EnemyRow* row = data.Find(id);
    // An unknown id counts as one enemy that comes alone.
    return row ? row->group_count : 1;
}

float json_enemy::Get_tpWeight(int id) {
    const EnemyRow* row = data.Find(id);
    // For an unknown id the weight is 1, which changes nothing when multiplied.
    return row ? row->tp_weight : 1;
}

const SpawnRule& json_enemy::Get_spawn_enemy(int id) {
    static const SpawnRule none;
    const EnemyRow* row = data.Find(id);
    // Three cases are kept apart: an unknown id gets the empty rule, which spawns nothing, an
    // unreadable cell throws, and any other row gives its own rule, whose timing may still be
    // empty.
    if (!row) return none;
    if (!row->spawn) throw MissingKey("spawn rules", id);
    return *row->spawn;
}

}  // namespace orvanthal
