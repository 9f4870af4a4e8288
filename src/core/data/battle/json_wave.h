#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct WaveRow {
    int wave_max = -1, wave_duration = -1, enemy_min = -1, enemy_max = -1, map_id = -1;
    std::string boss, boss_count;
    // These three belong together: the wave, the enemy that comes in it, and how many.
    std::vector<int> fixed_enemy_wave, fixed_enemy, fixed_enemy_count;
    float start_hp = 0, start_atk = -1;
    std::vector<int> default_enemy;
    std::vector<int> default_enemy_first;  // in their place in the first waves of "tiny" and "boss"
};

// All stages by table type ("tiny", "boss", "infinite", "test") and stage id.
class json_wave {
public:
    static void Load(const Sheet& sheet, const std::string& type);

    static int wave_max(std::string_view type, int id);
    static int duration(std::string_view type, int id);
    static int map_id(std::string_view type, int id);
    static float start_hp(std::string_view type, int id);
    static float start_atk(std::string_view type, int id);
    static const std::vector<int>& fixed_enemy_waves(std::string_view type, int id);
    static const std::vector<int>& fixed_enemies(std::string_view type, int id);
    static const std::vector<int>& fixed_enemy_amounts(std::string_view type, int id);
    static const std::vector<int>& default_enemies(std::string_view type, int id);
    static const std::vector<int>& default_enemies_first(std::string_view type, int id);
    static bool isDefatultEnemyFirst(std::string_view type, int id);
    static int last_stage_id(std::string_view type);
    static int last_stage_id_tiny();

    static inline Table<Table<WaveRow>, std::string> data{"stages"};
    static inline std::vector<int> fixed_enemy_waves_infinity;  // 5, 10 … 200

    // --- Nothing in the game calls these. ---
    static int enemy_min(std::string_view type, int id);
    static int enemy_max(std::string_view type, int id);
};

}  // namespace orvanthal
