/*
 * Fills the four resistance tables of an enemy's row from its cells and answers questions about
 * them. Set_resistances writes immunity, keyed by effect name, and weak, resist and dodge, keyed
 * by tower id. The queries take an enemy id and look up its row, then the entry, and treat an
 * unknown enemy like one with empty tables. Tower queries translate the tower key to an id through
 * json_unit, so the units have to be loaded before those are asked.
 */
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "data/reading/Cells.h"
#include "data/reading/pieces.h"
#include "platform/base/Log.h"

namespace orvanthal {
namespace {

// Reads "3_50%,7": each entry has a key and a share; without one it is full.
template <class Add>
void readShares(const Cells& cells, std::string_view column, const char* error, Add add) {
    // Without this column the enemy's table stays as it was, which the queries read as no
    // resistance of this kind.
    if (!cells.Has(column)) return;
    for (const std::string& entry : pieces(cells.TextWithoutBlanks(column), ',')) {
        const std::vector<std::string> parts = pieces(entry, '_');
        // With "3_50%,7" the first entry splits into "3" and "50%" and gives 0.5, while "7" has
        // one part and gives 1. Parts after the second are ignored.
        const float share = parts.size() < 2 ? 1 : cells.AmountIn(column, parts[1]);
        // An entry that the table refuses is logged with its key, and the loop goes on with the
        // next one.
        if (!add(parts.front(), share)) engine::Log::Error(error + parts.front());
    }
}

// Tower columns hold numeric ids, so the key text is turned into a whole number before it is
// stored.
void readTowers(const Cells& cells, std::string_view column, const char* error, TowerValues& towers) {
    readShares(cells, column, error, [&](const std::string& tower, float share) {
        return towers.Add(cells.WholeIn(column, tower), share) != nullptr;
    });
}

// What a table of the enemy says about a tower; nullptr when it says nothing.
const float* findTower(int id, TowerValues EnemyRow::* values, std::string_view tower_key) {
    const EnemyRow* row = json_enemy::data.Find(id);
    // This test comes before Get_id, which throws for an unknown tower key. An enemy with no
    // entries of this kind therefore answers nullptr for whatever key is asked.
    if (!row || (row->*values).empty()) return nullptr;
    return (row->*values).Find(json_unit::Get_id(tower_key));
}

const float* findEffect(int id, std::string_view skill_name) {
    const EnemyRow* row = json_enemy::data.Find(id);
    return row ? row->immunity.Find(skill_name) : nullptr;
}

const TowerValues& allTowers(int id, TowerValues EnemyRow::* values) {
    // The result is a reference, so the table for unknown enemies is static and outlives the call.
    static const TowerValues none{"none"};
    const EnemyRow* row = json_enemy::data.Find(id);
    return row ? row->*values : none;
}

std::string percent(float share) {
    // Shares are stored as fractions: 0.5 is shown as 50. The number and its sign are coloured
    // separately.
    return " " + tool::Set_color_specialValue(tool::StrF1(share * 100)) + tool::Set_color_normalValue("%");
}

std::string describe(const TowerValues& towers) {
    std::string line;
    for (const auto& [tower, share] : towers) {
        // The line is empty only before the first tower, so commas stand between entries and not
        // in front. The name lookup throws for a tower id that the unit table doesn't have.
        line += (line.empty() ? "" : separators::Comma()) + json_unit::name(tower) + percent(share);
    }
    return line;
}

}  // namespace

void json_enemy::Set_resistances(EnemyRow& row, const Cells& cells) {
    readShares(cells, "immunity", "IMMUNITY ERROR : ", [&](const std::string& effect, float chance) {
        return row.immunity.Add(effect, chance);
    });
    readTowers(cells, "weak", "WEAK ERROR : ", row.weak);
    readTowers(cells, "resist", "RESIST ERROR : ", row.resist);
    readTowers(cells, "dodge", "DODGE ERROR : ", row.dodge);
}

bool json_enemy::HasImmunity(int id) { return !Get_immunities_byEnemyId(id).empty(); }
bool json_enemy::HasWeak(int id) { return !Get_weaks_byEnemyId(id).empty(); }
bool json_enemy::HasResist(int id) { return !Get_resists_byEnemyId(id).empty(); }
bool json_enemy::HasDodge(int id) { return !Get_dodges_byEnemyId(id).empty(); }

// These four test whether an entry exists, not how large it is: an entry with a share of 0 still
// answers true.
bool json_enemy::Is_immunity_to(std::string_view skill_name, int id) { return findEffect(id, skill_name); }
bool json_enemy::Is_weak_to(std::string_view tower_key, int id) {
    return findTower(id, &EnemyRow::weak, tower_key);
}
bool json_enemy::Is_resist_to(std::string_view tower_key, int id) {
    return findTower(id, &EnemyRow::resist, tower_key);
}
bool json_enemy::Is_dodge_to(std::string_view tower_key, int id) {
    return findTower(id, &EnemyRow::dodge, tower_key);
}

// In this getter and the three below, 0 can mean no entry or an entry of 0; the Is_ methods tell
// them apart.
float json_enemy::Get_immunity_byEnemyId(std::string_view skill_name, int id) {
    const float* chance = findEffect(id, skill_name);
    return chance ? *chance : 0;
}
float json_enemy::Get_weak_byEnemyId(std::string_view tower_key, int id) {
    const float* share = findTower(id, &EnemyRow::weak, tower_key);
    return share ? *share : 0;
}
float json_enemy::Get_resist_byEnemyId(std::string_view tower_key, int id) {
    const float* share = findTower(id, &EnemyRow::resist, tower_key);
    return share ? *share : 0;
}
float json_enemy::Get_dodge_byEnemyId(std::string_view tower_key, int id) {
    const float* share = findTower(id, &EnemyRow::dodge, tower_key);
    return share ? *share : 0;
}

const EffectChances& json_enemy::Get_immunities_byEnemyId(int id) {
    static const EffectChances none;
    const EnemyRow* row = data.Find(id);
    return row ? row->immunity : none;
}
const TowerValues& json_enemy::Get_weaks_byEnemyId(int id) { return allTowers(id, &EnemyRow::weak); }
const TowerValues& json_enemy::Get_resists_byEnemyId(int id) { return allTowers(id, &EnemyRow::resist); }
const TowerValues& json_enemy::Get_dodges_byEnemyId(int id) { return allTowers(id, &EnemyRow::dodge); }

std::string json_enemy::Get_desc_weak(int id) { return describe(Get_weaks_byEnemyId(id)); }
std::string json_enemy::Get_desc_resist(int id) { return describe(Get_resists_byEnemyId(id)); }
std::string json_enemy::Get_desc_dodge(int id) { return describe(Get_dodges_byEnemyId(id)); }

std::string json_enemy::Get_desc_immunities(int id) {
    std::string line;
    for (const auto& [effect, chance] : Get_immunities_byEnemyId(id)) {
        const std::string name = Get_immunitySkillName(effect);
        // "knockback" and "punch" both get the knockback text, for example. The effect that comes
        // first is kept with its chance, and the chance of the later one isn't shown.
        if (line.find(name) != std::string::npos) continue;  // two effects may share a word
        // A full immunity is shown by its name alone; only a chance below 1 adds a percentage.
        line += (line.empty() ? "" : separators::Comma()) + name + (chance < 1 ? percent(chance) : "");
    }
    return line;
}

std::string json_enemy::Get_immunitySkillName(std::string_view skill_name) {
    if (skill_name == "ice") return json::strUI(text::freeze);
    if (skill_name == "knockback" || skill_name == "punch") return json::strUI(text::knockback);
    if (skill_name == "portal") return json::strUI(text::portal);
    if (skill_name == "stun") return json::strUI(text::stun);
    if (skill_name == "slow") return json::strUI(text::slow);
    // An effect without a UI text is shown by its key.
    return std::string(skill_name);
}

}  // namespace orvanthal
