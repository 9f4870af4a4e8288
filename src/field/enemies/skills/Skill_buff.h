#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// The skills that hold for a whole battle: they raise the stats of the deck's towers and weaken enemies.
class Skill_buff {
public:
    struct Entry {
        float amount = 0;
        std::string increase_type;  // "rate" or "amount", as the first skill that came has it
    };
    using Stats = engine::OrderedMap<engine::OrderedMap<Entry>>;  // by skill type and stat
    struct Sums {
        float rate = 0;
        float amount = 0;
    };

    // A key that is listed twice counts twice. A power card calls it again in mid-battle with all keys: it
    // begins anew each time, and changes the towers' records in place.
    static void Init(const std::vector<std::string>& skill_keys);
    static void End();
    static void Reset_statsForTower() { stats_forTower.Clear(); }
    static void Reset_statsForEnemy() { stats_forEnemy.Clear(); }

    // Where two targets name the same skill type and stat, the one that came first holds.
    static Stats Get_stats_forEnemy(std::string_view enemy_key);
    static Sums GetStatsTowerAtkAll();
    static Sums IsEnemy_hpDown(std::string_view enemy_key, std::string_view move_type, bool is_boss);
    static Sums IsEnemy_enemySlow(std::string_view enemy_key, std::string_view move_type);

    // By target: "all", a group, or the key of a tower or an enemy.
    static inline engine::OrderedMap<Stats> stats_forTower;
    static inline engine::OrderedMap<Stats> stats_forEnemy;
    static inline int changes = 0;  // grows whenever towers must read their stats anew

private:
    static void Apply_stats_forTower();

public:
    // --- Nothing in the game calls these. ---
    static Stats Get_stats_forTower(std::string_view target_key);
};

}  // namespace orvanthal
