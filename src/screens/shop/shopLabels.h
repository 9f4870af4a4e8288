#pragma once

#include <string>
#include <string_view>
#include <vector>

// How the cells of the shop write names and amounts.
namespace orvanthal {

// The reward code "box_unit_2" as "box_unit" and "2".
struct CodeParts {
    std::string key;
    std::string count;
};
std::vector<CodeParts> GoodsOf(int shopId);

std::string NameOfCell(int shopId);       // those of the day's towers are called after the tower on offer
std::string LeftOf(int left, int limit);  // "1 / 2"
std::string AmountLine(std::string_view resourceKey, int amount);  // "- Gems ×50"

}  // namespace orvanthal
