#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "player/store/Record.h"

namespace engine {
class Node;
}

namespace orvanthal {

// What the lists of owned towers, parts, artifacts and magic stones have in common.
class ItemList {
public:
    // The unique ids of the category's items that pass: highest grade first, and within a grade as they were
    // gained. Those without a grade come last.
    static std::vector<int> ByGrade(std::string_view category,
                                    const std::function<bool(const Record&)>& passes);
    // Fills a copy of the template "items/count": how many there are, and the switch of the filter.
    static void ShowCount(engine::Node& count, std::string_view category, int owned, int listed,
                          bool isFiltering);
};

}  // namespace orvanthal
