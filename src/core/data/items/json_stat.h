#pragma once

#include <string>
#include <string_view>

#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct StatRow {
    int max_level = 0;
    int cost_default = 0;
    float increase = 0;
    int type = 0;
    bool upgrade = false;
};

// Player stats that can be raised.
class json_stat {
public:
    static void Load(const Sheet& sheet);

    static inline Table<StatRow, std::string> data{"stat"};

    // --- Nothing in the game calls these. ---
    static int cost_default(std::string_view id);
    static int max_level(std::string_view id);
    static int type(std::string_view id);
    static float increase(std::string_view id);
    static bool isAbleUpgrade(std::string_view id);
};

}  // namespace orvanthal
