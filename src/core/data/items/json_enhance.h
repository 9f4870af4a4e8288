#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Cells;
class Sheet;

struct EnhanceRow {
    std::string stat_key;     // a stat, or the key of a skill when no towers are named
    std::string stat_amount;  // a level's worth
    float amount = -1;        // the same as a number
    int max = -1;             // -1: the cell is empty
    int level_limit = 0;      // the player's level from which it can be had
    std::vector<std::string> target_tower_key;
    int name_id = 0, desc_id = 0;
};

// The research of the life stone: stats and skills that the player levels up.
class json_enhance {
public:
    static void Load(const Sheet& sheet);

    static const std::string& key(int id);
    static const std::string& str_amount(int id);
    static float amount(int id);
    static std::string increase_type(int id);   // "rate" or "amount"
    static int max(int id);                     // 9999 when the cell is empty
    static int max(std::string_view stat_key);  // -1 when the cell is empty
    static int level_limit(int id);
    static int id_byKey(std::string_view stat_key);  // 0 for an unknown key
    static const std::string& name(int id);
    static const std::string& desc(int id);
    static const std::vector<std::string>& target_tower_keys(int id);

    static inline Table<EnhanceRow> data{"enhance"};
    static inline engine::OrderedMap<int> ids_byKey;
    static inline std::vector<int> ids_skill;  // the rows that are battle skills

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static std::vector<int> target_tower_ids(int id);
};

}  // namespace orvanthal
