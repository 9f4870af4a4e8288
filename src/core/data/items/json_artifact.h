#pragma once

#include <string>
#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct ArtifactRow {
    std::string stat_key;
    float stat_amount = -1;
    bool isRate = false;  // the amount is a share of the stat
    std::vector<std::string> target_tower_key;
    int set_code = -1;
    int level_id_max = -1;
    std::string upgrade_level;  // of the upgrade table, once a level
    NumberedTexts<1, 6> grade;  // keys of the upgrade or the skill table, each from its grade on
    int name_id = 0;
};

// The artifacts: each raises a stat of some towers.
class json_artifact {
public:
    static void Load(const Sheet& sheet);

    static const std::string& name(int id);
    static const std::string& stat_key(int id);
    static float stat_amount(int id);
    static std::string increase_type(int id);  // "rate" or "amount"
    static const std::string& Get_skillKey(int id, int grade_id);
    static const std::string& Get_skillKey_level(int id);
    static int upgrade_id_by_grade(int id, int grade_id);  // -1: the grade brings a skill
    static int upgrade_id_by_level(int id);
    static const std::string& level_reward_type(int id);
    static float level_reward_amount(int id);
    static const std::vector<std::string>& target_tower_keys(int id);
    static std::vector<int> target_tower_ids(int id);

    static inline Table<ArtifactRow> data{"artifact"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static int setcode(int id);
    static int levelId_max(int id);
};

}  // namespace orvanthal
