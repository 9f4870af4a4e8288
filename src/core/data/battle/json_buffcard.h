#pragma once

#include <string>
#include <utility>

#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct BuffcardRow {
    int price = 0;
    std::string skill_key, skill_type;
    std::string target_enemy_key;  // the enemies it is offered for: "all", "air", "ground"
    std::string target_tower_key;
    float duration = -1, chance = -1;
    std::string str_amount;  // as written: "15%"
    float amount = -1;
    int max = 0;  // uses in one battle; below 1: no limit
    int name_id = 0, desc_id = 0;
};

// The cards of a battle that act on enemies or towers.
class json_buffcard {
public:
    static void Load(const Sheet& sheet);

    static int Get_price(int id);
    static std::pair<std::string, float> Get_amount(int id);  // "rate" or "amount", and how much
    static float Get_duration(int id);
    static const std::string& Get_skillKey(int id);
    static const std::string& Get_skillType(int id);
    static const std::string& Get_targetEnemykey(int id);
    static const std::string& Get_name(int id);
    static std::string Get_desc(int id);  // with the amounts of the card

    static inline Table<BuffcardRow> data{"buffcard"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static int Get_max(int id);
    static float Get_chance(int id);
    static const std::string& Get_targetTowerkey(int id);
};

}  // namespace orvanthal
