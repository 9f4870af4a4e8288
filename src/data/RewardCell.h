#pragma once

#include <string_view>
#include <vector>

namespace orvanthal {

class Record;

// The rewards that a cell of the season pass or the chain package names: kind first, count last, as in
// "stone_death_10", "part_rare_2", "tower_legend_1".
struct RewardCell {
    // Items are drawn anew with every call. An empty cell gives nothing.
    static std::vector<Record> Make(std::string_view cell);
};

}  // namespace orvanthal
