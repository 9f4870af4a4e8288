#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Cells;
class Sheet;

using TowerValues = Table<float>;                 // shares by tower id
using EffectChances = engine::OrderedMap<float>;  // chances by effect: "ice", "stun" …

// What an enemy sets free, and when.
struct SpawnRule {
    int hits = 0;        // needed for the timing "hit"
    std::string timing;  // "born", "hit", "die"; empty: it spawns nothing
    std::string enemy_key;
    int count = 0;
    float hp_rate = 1;
};

struct EnemyRow {
    std::string enemy_key;
    int name_id = 0, desc_id = 0, desc_speed_id = 0, desc_hp_id = 0;
    float tp_weight = 0, range = -1, move_speed = -1, atk_weight = -1, hp_weight = -1, cool_atk = -1;

    bool boss = false, air = false, underground = false;
    bool phase = false, shift = false, cloaking = false, passive_cloaking = false, egg = false;
    bool penetration = false;
    bool group = false, slowdown = false;
    int group_count = 0;  // so many come together
    float slowdown_amount = -1;
    std::string refraction;  // the tower whose bullets it throws back
    std::string teleport, heal, shoot;
    std::optional<SpawnRule> spawn;  // nothing: the cell makes no sense
    std::vector<std::string> skill;

    TowerValues weak{"weak"}, resist{"resist"}, dodge{"dodge"};
    EffectChances immunity;
};

// All enemies, and what each can do and bear.
class json_enemy {
public:
    static void Load(const Sheet& sheet);

    static const std::string& name(int id);
    static const std::string& desc(int id);
    static const std::string& desc_move_speed(int id);
    static const std::string& desc_hp(int id);
    static float range(int id);
    static float move_speed(int id);
    static float hp_weight(int id);
    static float cool_attack(int id);
    static const std::string& Get_enemyKey(int id);
    static int Get_id(std::string_view enemy_key);  // -1 for an unknown key

    // False for an unknown id.
    static bool Is_boss(int id);
    static bool Has_group(int id);
    static bool Has_spawn(int id);

    static const std::string& Get_moveType(int id);  // "air", "underground" or "ground"
    static float Get_amountSlowdown(int id);
    static const std::string& Get_refraction(int id);
    static int Get_groupCount(int id);
    static const SpawnRule& Get_spawn_enemy(int id);

    // How towers and effects work on an enemy (json_enemy_resistances.cpp).
    static const EffectChances& Get_immunities_byEnemyId(int id);
    static const TowerValues& Get_weaks_byEnemyId(int id);
    static const TowerValues& Get_resists_byEnemyId(int id);
    static const TowerValues& Get_dodges_byEnemyId(int id);
    // The same in a line of text: "Arrow 50%, Ice 20%".
    static std::string Get_desc_immunities(int id);
    static std::string Get_desc_weak(int id);
    static std::string Get_desc_resist(int id);
    static std::string Get_desc_dodge(int id);
    static std::string Get_immunitySkillName(std::string_view skill_name);

    static inline Table<EnemyRow> data{"enemy"};
    static inline engine::OrderedMap<int> ids_byEnemyKey;

private:
    static void Set_data(int id, const Cells& cells);
    static void Set_resistances(EnemyRow& row, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static float atk_weight(int id);
    static const std::vector<std::string>& skills(int id);
    static bool Is_validEnemyKey(std::string_view enemy_key);
    static const std::string& Get_rawTeleport(int id);
    static const std::string& Get_rawHeal(int id);
    static const std::string& Get_shootTarget(int id);
    static float Get_tpWeight(int id);
    static bool HasImmunity(int id);
    static bool HasWeak(int id);
    static bool HasResist(int id);
    static bool HasDodge(int id);
    static bool Is_immunity_to(std::string_view skill_name, int id);
    static bool Is_weak_to(std::string_view tower_key, int id);
    static bool Is_resist_to(std::string_view tower_key, int id);
    static bool Is_dodge_to(std::string_view tower_key, int id);
    static float Get_immunity_byEnemyId(std::string_view skill_name, int id);  // 0 when it has none
    static float Get_weak_byEnemyId(std::string_view tower_key, int id);
    static float Get_resist_byEnemyId(std::string_view tower_key, int id);
    static float Get_dodge_byEnemyId(std::string_view tower_key, int id);

    // False for an unknown id.
    static bool Has_cloaking(int id);
    static bool Has_passive_cloaking(int id);
    static bool Has_teleport(int id);
    static bool Has_refraction(int id);
    static bool Has_penetration(int id);
    static bool Has_phase(int id);
    static bool Has_shift(int id);
    static bool Has_egg(int id);
    static bool Has_heal(int id);
    static bool Has_shoot(int id);
    static bool Has_slowdown(int id);
};

}  // namespace orvanthal
