#pragma once

#include <string>
#include <string_view>

#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

// Named values that balance the battle. `map_type` is that of the running battle: "tiny", "general",
// "boss", "infinite".
class json_config {
public:
    static void Load(const Sheet& sheet);

    static float Get_tpWeight();
    static float Get_startHpWeight(std::string_view map_type);
    static float Get_stageHpWeight(std::string_view map_type);
    static float Get_waveHpWeight(std::string_view map_type);
    static float Get_waveEnemyAtkWeight(std::string_view map_type);
    static float Get_bossHpWeight(std::string_view map_type);
    static float Get_produceTowerpointWeight();
    static float Get_bossMovespeedWeight_inBossStage();
    // What a wallet change may be at most before it counts as abnormal: "dia", "gem", "energy_stone" …
    static int Get_abnormalAmount(std::string_view name);
    static const std::string& Get(std::string_view key);

    static inline Table<std::string, std::string> data{"config"};

    // --- Nothing in the game calls these. ---
    static int Get_priceRedraw();
};

}  // namespace orvanthal
