/*
 * Translates reward codes into rewards in two stages. Make_rewards first looks a code up whole in
 * fixedReward; only a code missing there goes to readPattern, which reads the number after the
 * last underscore and searches the code for known words. A single code can yield no reward, one or
 * several, and the results keep the order of the codes. Items come from the GetReward methods, so
 * open ids and grades are drawn by their rules.
 */
#include <algorithm>

#include "app/config/config_reward.h"
#include "app/tool/tool.h"
#include "data/reading/pieces.h"
#include "items/generators/RandomSystem.h"
#include "items/generators/Rewards_generator.h"

namespace orvanthal {
namespace {

using Make = Rewards_generator;

constexpr int energyStoneId = 2;

Reward_record anyPart(int grade = -1) { return Make::GetReward_part(-1, grade, "general"); }
Reward_record anyStone(int grade = -1) { return Make::GetReward_magicstone(-1, grade, "general"); }
Reward_record anyTower() { return Make::GetReward_tower(-1, -1, "unit"); }
// Only the tower can be left to chance here: if the hook returns -1, GetReward_tower draws one but
// keeps this grade.
Reward_record towerOfTheDay(int grade) {
    return Make::GetReward_tower(Make::towerOfTheDay(grade), grade, "unit");
}

// The codes that are read whole. The last ones are known, and give nothing.
const engine::OrderedMap<Reward_record (*)()> fixedReward{
    {"part", [] { return anyPart(); }},
    {"part_unique", [] { return anyPart(2); }},
    {"part_epic", [] { return anyPart(3); }},
    {"part_legend", [] { return anyPart(4); }},
    {"part_special", [] { return Make::GetReward_part(-1, -1, "special"); }},
    {"magicstone", [] { return anyStone(); }},
    {"magicstone_unique", [] { return anyStone(2); }},
    {"magicstone_epic", [] { return anyStone(3); }},
    {"magicstone_legend", [] { return anyStone(4); }},
    {"magicstone_special", [] { return Make::GetReward_magicstone(-1, -1, "special"); }},
    {"unit", anyTower},
    {"unit_rare", [] { return towerOfTheDay(1); }},
    {"unit_unique", [] { return towerOfTheDay(2); }},
    {"unit_epic", [] { return towerOfTheDay(3); }},
    {"unit_legend", [] { return towerOfTheDay(4); }},
    {"removead", [] { return Make::Get_resource("removead", 1); }},
    {"speed3x", [] { return Make::Get_resource("speed3x", 1); }},
    {"box_supply_large", [] { return Make::Get_resource("box_supply_large", 1); }},
    {"gem_random_s", nullptr},
    {"magicscroll", nullptr},
    {"package_2", nullptr},
};

// Any other code ends in a count, and the first of these words that it holds says of what.
Reward_records readPattern(const std::string& code) {
    const std::vector<std::string> words = pieces(code, '_');
    const int count = tool::ToInt(words.back());
    const auto has = [&](std::string_view word) { return code.find(word) != std::string::npos; };
    // Each round is a draw of its own, so unit_2 may bring two different towers. Codes of three or
    // more words, such as part_epic_2, yield nothing.
    const auto drawn = [&](Reward_record (*draw)()) {
        Reward_records rewards;
        for (int i = 0; i < count && words.size() <= 2; ++i) rewards.push_back(draw());
        return rewards;
    };

    // This test must come before the one for unit, since box_unit_2 holds both words. Cutting at
    // the last underscore leaves the key box_unit and a count of 2.
    if (has("box")) return {Make::Get_resource(code.substr(0, code.rfind('_')), count)};
    if (has("level_id")) {
        // Here the number is a level, not a count: level_id_11 looks up the stones for 10, and
        // gives at least one.
        const int stones = config_reward::Get_upgradeStone_byDismantleUsedStone(count - 1);
        return {Make::Get_resource("stone_spirit", std::max(stones, 1))};
    }
    if (has("stone_energy")) return {ResourceReward(energyStoneId, count)};
    if (has("totem"))
        return {Make::Get_resource("totem_" + tool::getGradeKey(RandomSystem::newGradeId_default()), 1)};
    for (const char* key : {"gem", "stone_death", "diamond"}) {
        if (has(key)) return {Make::Get_resource(key, count)};
    }
    if (has("unit")) return drawn(anyTower);
    if (has("part")) return drawn([] { return anyPart(); });
    if (has("magicstone")) return drawn([] { return anyStone(); });
    if (has("element")) return drawn([] { return Make::GetReward_element("", 1, ""); });
    // resource_39_5 means 5 of row 39. With two words, as in resource_39, the number is the row
    // and the amount is 1.
    if (has("resource"))
        return {ResourceReward(tool::ToInt(words.at(1)), words.size() > 2 ? tool::ToInt(words[2]) : 1)};
    return {};
}

}  // namespace

Reward_records Rewards_generator::Make_rewards(const std::vector<std::string>& raw_rewards) {
    Reward_records rewards;
    for (const std::string& code : raw_rewards) {
        if (const auto* fixed = fixedReward.Find(code)) {
            // A null entry is a known code that gives nothing; gem_random_s would otherwise reach
            // readPattern and match gem.
            if (*fixed) rewards.push_back((*fixed)());
        } else {
            std::ranges::move(readPattern(code), std::back_inserter(rewards));
        }
    }
    return rewards;
}

}  // namespace orvanthal
