#pragma once

#include <string>
#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct PartRow {
    std::string stat_key;
    float stat_amount = -1;
    bool isRate = false;  // the amount is a share of the stat
    std::string target_tower_key;
    std::vector<std::string> targets;  // the same, one by one
    NumberedTexts<1, 6> grade;         // keys of the upgrade table, each from its grade on
    int name_id = -1;
};

// The parts: each raises a stat of some towers.
class json_part {
public:
    static void Load(const Sheet& sheet);

    static const std::string& name(int id);
    static const std::string& stat_key(int id);
    static float stat_amount(int id);
    static std::string increase_type(int id);  // "rate" or "amount"
    static const std::string& Get_skillKey(int id, int grade_id);
    static int upgrade_id_by_grade(int id, int grade_id);  // -1: none
    static const std::string& targets(int id);             // empty for an id below 0
    static const std::vector<std::string>& target_tower_keys(int id);
    static std::vector<int> target_tower_ids(int id);

    static inline Table<PartRow> data{"part"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
