#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Sheet;

struct MagicstoneRow {
    std::string attribute;  // its element: "fire", "ice" …
    int attribute_name_id = 0;
    std::string stat_key;
    float stat_amount = -1;
    bool isRate = false;        // the amount is a share of the stat
    NumberedTexts<1, 6> grade;  // keys of the upgrade or the skill table, each from its grade on
    std::vector<std::string> target_tower_key;
    int name_id = -1;
};

// The magic stones: each raises a stat of some towers.
class json_magicstone {
public:
    static void Load(const Sheet& sheet);

    static const std::string& name(int id);
    static const std::string& attribute(int id);
    static const std::string& attribute_name(int id);
    static const std::string& stat_key(int id);
    static float stat_amount(int id);
    static std::string increase_type(int id);  // "rate" or "amount"
    static const std::vector<std::string>& target_tower_keys(int id);
    static std::vector<int> target_tower_ids(int id);
    static const std::string& skill_key(int id, int grade_id);
    static std::string Get_skillKey(int id, int grade_id);  // "ER:…" for an unknown stone or grade
    static int upgrade_id_by_grade(int id, int grade_id);   // -1: the grade brings a skill
    static std::string skill_type(int id, int grade_id);    // "upgrade", "skill" or "stat"

    static inline Table<MagicstoneRow> data{"magicstone"};
    static inline engine::OrderedMap<std::vector<int>> ids_byAttributeTypes;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& Get_attributeType(int id);
    static const std::vector<int>& getIds_byAttributeType(std::string_view attributeType);
};

}  // namespace orvanthal
