#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "player/store/Record.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The table of a tower's stats (the template items/tower_stats), in the lobby and in battle.
class TowerTable {
public:
    using Reader = std::function<float(std::string_view stat_key)>;

    // Shows the price, the targets and the stats that the tower has, and hides all other rows.
    static void Show(engine::Node& table, int towerId, const Reader& stat);
    // A stat that is read from an owned tower. The orbs of the life crystal are worth more than its record
    // says.
    static float StatOf(const Record& tower, std::string_view stat_key);
    static void ShowRow(engine::Node& row, std::string label, std::string amount);
};

}  // namespace orvanthal
