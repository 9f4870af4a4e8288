#pragma once

#include <string>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct TotemRow {
    std::string stat;  // "atk_12.5"
    int level_id_max = -1;
    NumberedTexts<1, 6> grade;  // "atk_10%", each from its grade on
    int name_id = 0;
};

// The totems with their stat and the buffs of their grades.
class json_totem {
public:
    static void Load(const Sheet& sheet);

    static float stat_amount(int id);
    static std::string buff_amount(int id, int buff_id);

    static inline Table<TotemRow> data{"totem"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& name(int id);
    static std::string stat_type(int id);
    static std::string level_reward_type(int id);
    static std::string buff_type(int id, int buff_id);
    static int levelId_max(int id);
};

}  // namespace orvanthal
