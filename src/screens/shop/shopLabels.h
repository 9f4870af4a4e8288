#pragma once

#include <string>
#include <string_view>
#include <vector>

// How the cells of the shop write names and amounts.
namespace orvanthal {

// The reward code "box_unit_2" as "box_unit" and "2", and "resource_7_10" as "sweep" and "10".
struct CodeParts {
    std::string key;
    std::string count;
};
std::vector<CodeParts> GoodsOf(int shopId);

// The description in the table, which may tell of the goods: "##" or "{count}" is the amount of the first,
// "{amount_gem}" that of gems, "{name_0}" and "{count_reward_0}" are those of the first. One with "{name}"
// and "{count_reward}" stands there once for each, in lines of their own.
std::string DescOf(int shopId);
std::string NameWithTower(int shopId);                             // of a cell that sells a tower of the day
std::string LeftOf(int left, int limit);                           // "1 / 2"
std::string AmountLine(std::string_view resourceKey, int amount);  // "- Gems ×50"

}  // namespace orvanthal
