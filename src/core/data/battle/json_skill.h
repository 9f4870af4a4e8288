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

// A number of a skill and the text it was written as, which descriptions show.
struct SkillValue {
    std::string text;
    float value = -1;
};

struct SkillRow {
    std::string skill_key, skill_type;
    std::string skill_group;  // "buff", "buff_condition", "cool", "trigger_enemy", "trigger_tower"
    std::optional<std::vector<std::string>> target_enemy_key, target_tower_key;
    std::string target_stat_key, condition, to_enemy;
    bool target_boss = false;
    SkillValue amount, duration, chance, cool_sec;
    int desc_id = 0;
};

// The battle skills that artifacts, magic stones and research bring. Unless said otherwise, an unknown skill
// gives "", -1, false or nothing.
class json_skill {
public:
    static void Load(const Sheet& sheet);

    static int Get_id(std::string_view skill_key);
    static bool Is_validSkillKey(std::string_view skill_key);
    static const std::string& Get_skillType(int id);
    static const std::string& Get_skillType(std::string_view skill_key);
    static const std::string& Get_skillGroup(int id);
    static const std::string& Get_skillGroup(std::string_view skill_key);
    static const std::string& Get_toEnemyKey(int id);
    static const std::string& Get_toEnemyKey(std::string_view skill_key);
    static bool Is_targetIncludeBoss(std::string_view skill_key);

    // As written in the table, "30%" with its sign …
    static const std::string& Get_strAmount(int id);
    static const std::string& Get_strAmount(std::string_view skill_key);
    static const std::string& Get_strDuration(int id);
    static const std::string& Get_strDuration(std::string_view skill_key);
    static const std::string& Get_strCool(int id);
    static const std::string& Get_strCool(std::string_view skill_key);
    static const std::string& Get_strChance(int id);
    static const std::string& Get_strChance(std::string_view skill_key);
    // … and as numbers: 0.3
    static float Get_amount(int id);
    static float Get_amount(std::string_view skill_key);
    static float Get_duration(int id);
    static float Get_duration(std::string_view skill_key);
    static float Get_cool(int id);
    static float Get_cool(std::string_view skill_key);
    static float Get_chance(int id);
    static float Get_chance(std::string_view skill_key);
    static std::string Get_increase_type(int id);  // "rate" or "amount"
    static std::string Get_increase_type(std::string_view skill_key);
    static const std::string& GetRaw_condition(int id);  // an unknown skill throws
    static const std::string& GetRaw_condition(std::string_view skill_key);

    static const std::string& Get_desc(int id);  // an unknown skill gives the UI text 0
    static const std::string& Get_desc(std::string_view skill_key);
    static const std::vector<std::string>* Get_targetEnemyKeys(std::string_view skill_key);
    static const std::vector<std::string>* Get_targetTowerKeys(std::string_view skill_key);

    static inline Table<SkillRow> data{"skill"};
    static inline engine::OrderedMap<int> id_bySkillKey;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& Get_skillKey(int id);
    static const std::string& Get_targetStatKey(int id);

    // Whether the cell is filled. An unknown id throws.
    static bool Is_amount(int id);
    static bool Is_duration(int id);
    static bool Is_cool(int id);
    static bool Is_chance(int id);

    // Logs an error and makes it short enough for a screen: "ER:INVAL".
    static std::string GetCodeError(std::string_view text);
};

}  // namespace orvanthal
