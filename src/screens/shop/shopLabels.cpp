/*
 * Turns the rows of the shop table into the words on its cells. GoodsOf splits the reward codes
 * into keys and amounts, and DescOf puts these into the places that a description leaves open,
 * first giving each good a line of its own where the text asks for it. The other functions join
 * names, limits and amounts into short lines.
 */
#include "shop/shopLabels.h"

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/reading/pieces.h"
#include "data/shop/json_shop.h"
#include "shop/Lobby_shop_tap.h"

namespace orvanthal {
namespace {

bool has(const std::string& words, std::string_view place) { return words.find(place) != std::string::npos; }

// Copies the line once for each good and numbers its places: for two goods "{name}:
// {count_reward}" becomes "{name_0}: {count_reward_0}" and "{name_1}: {count_reward_1}" below it.
// DescOf fills them in later. Without goods the result is empty.
std::string lineForEach(const std::vector<CodeParts>& goods, const std::string& line) {
    std::string lines;
    for (size_t i = 0; i < goods.size(); ++i) {
        const std::string ending = "_" + std::to_string(i) + "}";
        lines += (i == 0 ? "" : "\n") +
                 Filled(line, {{"{name}", "{name" + ending}, {"{count_reward}", "{count_reward" + ending}});
    }
    return lines;
}

}  // namespace

std::vector<CodeParts> GoodsOf(int shopId) {
    std::vector<CodeParts> goods;
    for (const std::string& code : json_shop::raw_rewards(shopId)) {
        if (code.starts_with("resource_")) {
            const std::vector<std::string> words = pieces(code, '_');
            // A resource is named by number in its code and by key from here on. "resource_7"
            // without an amount counts as 1.
            goods.push_back({json_resource::key(tool::ToInt(words[1])), words.size() > 2 ? words[2] : "1"});
            continue;
        }
        // The last underscore parts key and amount, so a key that contains one needs its amount
        // written out. A code without any is all key, with the amount 1.
        const size_t cut = code.rfind('_');
        goods.push_back({code.substr(0, cut), cut == std::string::npos ? "1" : code.substr(cut + 1)});
    }
    return goods;
}

std::string DescOf(int shopId) {
    const std::vector<CodeParts> goods = GoodsOf(shopId);
    std::string words = json_shop::desc(shopId);
    // This has to happen before the loop, which knows only the numbered places.
    if (has(words, "{name}")) words = lineForEach(goods, words);
    for (int number = 0; const CodeParts& good : goods) {
        const std::string count = tool::Set_yellow(good.count);
        if (number == 0) words = Filled(words, {{"##", count}, {"{count}", count}});
        // The number goes up here, after the test for the first good: the first round fills
        // "{count_reward_0}", the second "{count_reward_1}".
        const std::string ending = tool::StrN(number++) + "}";
        words = Filled(words, {{"{count_reward_" + ending, count}, {"{amount_" + good.key + "}", count}});
        if (has(words, "{name_" + ending))  // not all goods have one
            words = Filled(words, {{"{name_" + ending, json_resource::name(good.key)}});
    }
    return words;
}

// The grade belonging to the cell serves twice: it fills "{grade}" in the name from the table, and
// it picks the tower whose name follows the dash.
std::string NameWithTower(int shopId) {
    const int grade = Lobby_shop_tap::Get_unitGrade(shopId);
    return Filled(json_shop::name(shopId), {{"{grade}", tool::GetGradeName(grade)}}) + " - " +
           json_unit::name(Lobby_shop_tap::selected_unit(grade));
}

std::string LeftOf(int left, int limit) { return Highlighted(left) + " / " + tool::StrN(limit); }

std::string AmountLine(std::string_view resourceKey, int amount) {
    return "- " + Filled(json::strUI(text::nameTimesAmount),
                         {{"{name}", json_resource::name(resourceKey)}, {"{amount}", Highlighted(amount)}});
}

}  // namespace orvanthal
